/*
 * Runs the row of balls of one side, from birth through flight and linking to the cast, along with
 * its combo skills and timers. `BornSkillBall` puts one ball in the row and queues the others; a
 * landing links the row anew, and `UseSkillBall` takes a whole chain out, closes the gap and
 * casts. Timers make the same calls for auto battle, so both ways obey the same checks. `Init`
 * must come first, and no ball can be used until `SetMorePriority` has opened the row.
 */
#include "battle/control/TeamController.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "battle/control/AutoChoice.h"
#include "battle/control/ConvertSkillLauncher.h"
#include "battle/control/Goddess.h"
#include "battle/control/SkillLauncher.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/kinds/PlayerData.h"
#include "cards/model/skills/SkillInfo.h"
#include "ui/buttons/GuideButton.h"

namespace game {

TeamController::TeamController() = default;
TeamController::~TeamController() = default;

void TeamController::Init(Battlefield3D& fight, Team team) {
  // The fight and the side are set before the launchers are built, because the constructor of
  // `SkillLauncher` already asks for both.
  bf3D = &fight;
  side = team;
  const BattleConstants& rules = BattleConstants::Get();
  const PlayerData& battle = fight.playerData;
  convertSkillLauncher = std::make_unique<ConvertSkillLauncher>(*this);
  skillLauncher = std::make_unique<SkillLauncher>(*this);
  if (team == Team::Attack) {
    comboRecoder = std::make_unique<ComboRecoder>(rules.combo_keep_time);
    if (battle.attackGoddessSkill) {
      goddess = std::make_unique<Goddess>(*this, *battle.attackGoddessStarInfo,
                                          *battle.attackGoddessSkill, battle.attackGoddessMp);
    }
  } else if (battle.defendGoddessSkill) {
    goddess = std::make_unique<Goddess>(*this, *battle.defendGoddessStarInfo,
                                        *battle.defendGoddessSkill, battle.defendGoddessMp);
  }

  autoTimerSkill.interval = rules.skillLaunchInterval;
  autoTimerComboSkill.interval = 2 * rules.skillLaunchInterval;
  On(autoTimerSkill.onTimer, [this] { AutoUseSkill(); });
  On(autoTimerComboSkill.onTimer, [this] { TryUseComboSkill(); });
  On(delayBornTimer.onTimer, [this] { OnDelayBornTimer(); });
  On(priorityTimer.onTimer, [this] { PriorityOpenUseSkill(); });
}

void TeamController::StartFight() {
  statistics.StartFight(*bf3D, side);
  InitComboSkills();
}

/// Nothing of it touches the fight after this, which may be about to go.
void TeamController::EndFight() {
  ended = true;
  for (Timer* timer : {&delayBornTimer, &priorityTimer, &autoTimerSkill, &autoTimerComboSkill}) {
    timer->Stop();
  }
  for (const Ball& ball : row) ball->Pause();
}

void TeamController::Frame() {
  if (bf3D && !paused && !ended) skillLauncher->OnUpdate();
}

void TeamController::Destroyed() { RemoveAllSkillBall(); }

void TeamController::Pause() {
  // A second pause in a row changes nothing, so one `Unpause` is enough to end it.
  if (std::exchange(paused, true)) return;
  // Works because `paused` is already true here, which makes it stop the timers.
  RunAutoTimers();
  priorityTimer.Stop();
  for (const Ball& ball : row) ball->Pause();
  if (goddess) goddess->Pause();
  if (comboRecoder) comboRecoder->Pause();
}

void TeamController::Unpause() {
  // After the end of the fight the flag is still cleared, but no timer starts again.
  if (!std::exchange(paused, false) || ended) return;
  RunAutoTimers();
  if (!priorityCanUseSkill) priorityTimer.Play();
  for (const Ball& ball : row) ball->Unpause();
  if (goddess) goddess->Unpause();
  if (comboRecoder) comboRecoder->Unpause();
}

// --- Births

bool TeamController::BornSkillBall(Person& unit, const SkillDetailInfo* skill, int count,
                                   SkillBallModel::Type type) {
  if (ended || bf3D->state() == BattleState::End) return false;
  if (!skill) {
    Debugger::LogError("产生了空技能球,逻辑错误！");
    return false;
  }
  // Balls that wait in the queue already hold their place: with 3 in the row and 2 queued,
  // `kLength` - 5 more may come.
  count = std::min(count, BallRow::kLength - int(row.size() + delayBornSkillBalls.size()));
  if (count <= 0) return false;
  // The others queue before the first is born, so that what its birth causes queues behind them.
  const bool oneAtOnce = delayBornSkillBalls.empty();
  // Of three balls asked for with an empty queue, one is born now and two wait. If others are
  // waiting already, all three line up behind them, which keeps the order of the calls.
  for (int i = oneAtOnce ? 1 : 0; i < count; ++i) {
    delayBornSkillBalls.push_back(std::make_shared<SkillBallModel>(type, unit, *skill));
  }
  // A running timer is left alone, because a restart would put off the balls already waiting.
  if (!delayBornSkillBalls.empty() && !delayBornTimer.IsRunning()) delayBornTimer.ResetPlay();
  if (oneAtOnce) StartBornSkillBall(std::make_shared<SkillBallModel>(type, unit, *skill));
  return true;
}

void TeamController::OnDelayBornTimer() {
  // The timer runs only while something is queued, so there is a front to take.
  Ball ball = std::move(delayBornSkillBalls.front());
  delayBornSkillBalls.pop_front();
  if (delayBornSkillBalls.empty()) delayBornTimer.Stop();
  // The owner may have left the field while his ball waited; then it is dropped.
  if (Present(ball->owner)) StartBornSkillBall(std::move(ball));
}

void TeamController::StartBornSkillBall(Ball ball) {
  if (bf3D->state() == BattleState::End) return;
  // The slot is the ball's future place in `row`, and `StartFly` computes the flight from it.
  ball->SetIndex(int(row.size()));
  row.push_back(ball);
  bornSkillBall.Raise(ball);
  // Must be in place before `StartFly`, which may land the ball at once.
  On(ball->bornningChange, [this] { EndBornSkillBall(); });
  ball->StartFly();  // in the last slot it lands here, and may be used before the next line
  ball->owner->PersonEvent.SkillHad.Raise(*ball->skillDetailInfo);
  convertSkillLauncher->OnBornSkillBall(*ball);
}

void TeamController::EndBornSkillBall() {
  ConnectSkillBall();
  // A full row in auto battle is used right away instead of at the next tick, since no new ball
  // would fit.
  if (isAuto && row.size() == BallRow::kLength) AutoUseSkill();
}

// --- The row

/// Cuts each run of equal balls into chains of three, from the right.
void TeamController::ConnectSkillBall() {
  if (row.empty()) return;
  // The loop sets only links between neighbours, so the outer ends are cut here; a ball taken away
  // may have left one behind.
  row.front()->SetConnectedPrev(nullptr);
  row.back()->SetConnectedNext(nullptr);
  int chain = 1;
  for (size_t i = 0; i + 1 < row.size(); ++i) {
    SkillBallModel &ball = *row[i], &next = *row[i + 1];
    // Five equal balls in slots 0 to 4 give the chains 0-1-2 and 3-4: at slot 2 the chain already
    // counts 3, so the link is cut and the count starts again at 1.
    const bool links = chain < maxConnectCount && ball.Connect(next);
    ball.SetConnectedNext(links ? &next : nullptr);
    next.SetConnectedPrev(links ? &ball : nullptr);
    chain = links ? chain + 1 : 1;
  }
}

// Walks to the first ball of the chain, then collects up to its last. Slot 1 in the chain 0-1-2
// gives 0, 1, 2. The links must match the present order of the row, or the walk could leave it.
std::vector<int> TeamController::ChainAround(int index) const {
  while (row[size_t(index)]->connectedPrev()) --index;
  std::vector<int> slots{index};
  while (row[size_t(index)]->connectedNext()) slots.push_back(++index);
  return slots;
}

int TeamController::UseSkillBall(int index, bool checkTrigger) {
  if (ended || !priorityCanUseSkill || bf3D->state() != BattleState::Fighting) return 0;
  if (index < 0 || index >= int(row.size()) || row[size_t(index)]->borning()) return 0;
  // A copy of the pointer, because the ball is about to leave the row and is still needed for the
  // cast.
  const Ball ball = row[size_t(index)];
  Person& owner = *ball->owner;
  const SkillDetailInfo& skill = *ball->skillDetailInfo;
  // The ball of a dead owner skips this test; it is taken from the row without casting, so it does
  // not block a slot.
  if (checkTrigger && !owner.dead() && !owner.personSkill.CheckTrigger(skill)) return 0;

  const std::vector<int> taken = ChainAround(index);
  // The same slot is removed each time, as the balls behind move up: for 2, 3, 4 slot 2 is erased
  // three times.
  for (size_t i = 0; i < taken.size(); ++i) RemoveSkillBall(taken.front());
  const bool converts = ball->type == SkillBallModel::Type::Convert;
  if (converts && !owner.dead()) {
    for (const Ball& other : row) other->Convert(*ball);
  }
  SortSkillBall();
  // Comes after the conversion, which can make balls equal that did not link before.
  ConnectSkillBall();
  // Raised when the row is in order again, but with the slots as they were before the removal. The
  // cast follows, as it may bring new balls.
  useSkillBall.Raise(taken);
  if (!converts && !owner.dead()) owner.personSkill.TriggerSkill(skill, &owner, int(taken.size()));
  TellGuide("SkillBallUsed");
  return int(taken.size());
}

void TeamController::RemoveSkillBall(int index) {
  Ball& ball = row[size_t(index)];
  ball->Destroy();
  bf3D->KeepForFrame(std::move(ball));  // its own landing may have led here
  // The move above left an empty pointer in this slot, so it has to go before the row is read
  // again.
  row.erase(row.begin() + index);
}

void TeamController::SortSkillBall() {
  for (size_t i = 0; i < row.size(); ++i) row[i]->SetIndex(int(i));
}

void TeamController::RemoveAllSkillBall() {
  for (const Ball& ball : row) ball->Destroy();
  row.clear();
}

// --- Auto battle

void TeamController::SetAuto(bool value) {
  isAuto = value;
  RunAutoTimers();
}

// Switching auto off resets the timers, paused or not; a pause or the end of the fight merely
// stops them.
void TeamController::RunAutoTimers() {
  for (Timer* timer : {&autoTimerSkill, &autoTimerComboSkill}) {
    if (!isAuto) {
      timer->Reset();
    } else if (paused || ended) {
      timer->Stop();
    } else {
      timer->Play();
    }
  }
}

void TeamController::AutoUseSkill() {
  // A cast may bring a ball that lands at once and fills the row, which leads back here through
  // `EndBornSkillBall`. The lock turns that inner call away while the outer one is still working
  // through its slots.
  if (bf3D->state() != BattleState::Fighting || std::exchange(autoUseLocked, true)) return;
  const std::vector<int> pool = ChooseBalls(row);
  UsePool(pool, [this](int slot) { return UseSkillBall(slot, true); });
  autoUseLocked = false;
}

// --- The first strike

void TeamController::SetMorePriority(float seconds) {
  priorityLeft = ToInt32(std::trunc(seconds));
  // The flag starts as false, so a side that need not wait is opened by a call with 0.
  priorityCanUseSkill = seconds <= 0;
  priorityTimer.Reset();
  prioritySkillBall.Raise(priorityLeft);
  if (!priorityCanUseSkill && !paused) priorityTimer.Play();
}

void TeamController::PriorityOpenUseSkill() {
  // A wait of 2.7 seconds counts as 2: the first tick tells 1, the second tells 0 and opens the
  // row. It opens before the event, so whoever hears the 0 can already use a ball.
  if (--priorityLeft <= 0) {
    priorityTimer.Stop();
    priorityCanUseSkill = true;
  }
  prioritySkillBall.Raise(priorityLeft);
}

// --- Combo skills

void TeamController::InitComboSkills() {
  const PlayerData& battle = bf3D->playerData;
  for (const SkillInfo* skill :
       side == Team::Attack ? battle.attackComboSkills : battle.defendComboSkills) {
    if (skill->use_type != SkillType::ComboActive) continue;
    const auto details = SkillDetailInfoList::GetSkillDetailInfo(skill->id, 0);
    if (!details) {
      Debugger::LogError(Format("连携技能缺少技能配置id:{0}", skill->id));
      continue;
    }
    details->SetSkillInfo(skill);
    // Kept here because the combo is handed only the row itself, not the shared pointer.
    comboRows.push_back(details);
    comboSkillList.push_back(std::make_shared<SkillTriggerCombo>(*bf3D, *details));
    comboSkillList.back()->Init(side);
  }
}

bool TeamController::UseComboSkill(int index) {
  if (ended || index < 0 || index >= int(comboSkillList.size())) return false;
  SkillTriggerCombo& combo = *comboSkillList[size_t(index)];
  // The combo itself decides whether it is ready, so `TryUseComboSkill` can simply offer every
  // index, and several may go off in one tick.
  if (!combo.triggerEnbaledNow()) return false;
  combo.TriggerSkill();
  useComboSkill.Raise(index);
  return true;
}

void TeamController::TryUseComboSkill() {
  for (int i = 0; i < int(comboSkillList.size()); ++i) UseComboSkill(i);
}

SkillTriggerCombo* TeamController::GetComboSkill(int skillId) const {
  for (const auto& combo : comboSkillList) {
    if (combo->skillDetailInfo->id == skillId) return combo.get();
  }
  return nullptr;
}

}  // namespace game
