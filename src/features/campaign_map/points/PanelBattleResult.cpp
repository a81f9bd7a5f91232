/*
 * Shows the outcome of a fight or a run, reports it once and then ends the battle. `OnShowDone`
 * sends the report, the reply fills in the rewards, and only that reply starts the pause after
 * which the auto mode may go on. The button and the auto mode both finish in `EndPlayer`, which
 * stops the battle, closes the dialog and runs the owner's callback. The `LogicPlayer` battle has
 * to live until then, since stars, lives and rounds are read from it.
 */
#include "features/campaign_map/points/PanelBattleResult.h"

#include "battle/LogicPlayer.h"
#include "battle/field/Battlefield.h"
#include "battle/screens/Player.h"
#include "engine/motion/Tween.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "features/campaign_map/run/LogicBattleRobot.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "player/model/CreditPlayer.h"

namespace game {
namespace {

constexpr TextId kAllHaveFallen{3161}, kRunGivenUp{3162}, kTimeIsUp{2406};

/// Returns whether the lost fight has ended by the clock.
bool IsAnybodyAlive() {
  // Without a battle nobody counts as alive, and the hint of a failed run then says that all have
  // fallen.
  const Ref<Player> battle = LogicPlayer::player();
  return battle && std::ranges::any_of(battle->GetCorpsCardStatus(),
                                       [](const CardStatus& unit) { return unit.hp > 0; });
}

}  // namespace

void PanelBattleResult::OnInitDone() {
  OnButton("Btn", [this] {
    // Confirming earlier would stop the battle before `ReportFight` has read its outcome.
    if (isReported) ConfirmResult();
  });
  const auto take = [this](const Resendbattlewar_Pb* reply) { TakeRewards(reply); };
  server.OnAny(Msg::Resendbatlewar_Pb, take);
  server.OnAny(Msg::Resendbattlewar_Pb, take);
}

bool PanelBattleResult::IsOfFight() const {
  return type == BattleResultType::warWin || type == BattleResultType::warFail;
}

bool PanelBattleResult::IsGood() const {
  return type == BattleResultType::whup || type == BattleResultType::edgeOut ||
         type == BattleResultType::warWin;
}

void PanelBattleResult::OnSetArgs(const Args& args) {
  using Type = BattleResultType;
  type = Type(args.Int(0));
  settings.holdsTouches = IsOfFight();
  whup->SetActive(type == Type::whup);
  beat->SetActive(type == Type::edgeOut);
  fail->SetActive(type == Type::fail || type == Type::exit);
  winT->SetActive(type == Type::warWin);
  lose->SetActive(type == Type::warFail);
  center->SetActive(type != Type::warFail);
  girl->SetActive(IsGood());
  girlCry->SetActive(!IsGood());
  // The label lies under `Top/Fail`, which shows for `fail` and `exit` only, so the text that
  // other types get here stays unseen.
  hint->SetText(Text(type != Type::fail ? kRunGivenUp
                     : IsAnybodyAlive() ? kTimeIsUp
                                        : kAllHaveFallen));
  team->SetActive(!IsOfFight());
  if (type == Type::warWin) ShowWarWinStar();
  // A fight is opened with its type alone; arguments 1 to 3 come with a run only.
  if (IsOfFight()) return;
  difficulty->SetText(args.Text(1));
  teamName->SetText(args.Text(2));
  teamMark->SetSpriteName(Format("label_34_{0}", std::clamp(args.Int(3), 1, 3)));
}

void PanelBattleResult::ShowWarWinStar() {
  constexpr double kStamping = 0.28;  // as long as a star's own tween
  const Ref<Player> battle = LogicPlayer::player();
  const int earned = battle ? std::min(battle->GetStar(), stars.Count()) : 0;
  for (int star = 0; star < earned; ++star) {
    // Each effect starts when the next star appears: star 0 at 0 s, its effect and star 1 at 0.28
    // s, the effect of star 1 at 0.56 s.
    After(
        star * kStamping, [this, star] { stars[star]->SetActive(true); }, CallClock::Real);
    After((star + 1) * kStamping, [this, star] { starEffects[star]->SetActive(true); },
          CallClock::Real);
  }
}

// --- The report

void PanelBattleResult::OnShowDone() {
  // Showing the dialog again must not send a second report.
  if (std::exchange(isReported, true)) return;
  if (IsOfFight()) return ReportFight();
  const int run = GetModel<BattleModel>().BattleUserData().bwid;
  SDKInterface& sdk = SDKInterface::GetInstance();
  IsGood() ? sdk.OnBattleComplete(run) : sdk.OnBattleFailed(run);
  GetLogic<LogicBattle>().EndBattle();
}

void PanelBattleResult::ReportFight() {
  const Ref<Player> battle = LogicPlayer::player();
  if (!battle) return;
  // One snapshot serves both the report and the wounds noted in the model, so the two agree.
  const std::vector<CardStatus> ours = battle->GetCorpsCardStatus();
  std::string foes = "0";
  if (type == BattleResultType::warFail) {
    const auto& start = battle->battlefield->replies.resstartbattlewar_Pb;
    const auto* row = start ? BattlenpcmemInfoList::GetBattlenpcmemInfoById(start->war()) : nullptr;
    // The offset is added to both numbers: end round 2 and `roundMax` 4 with an offset of 3 are
    // reported as 5 and 7.
    const PlayerData& data = battle->playerData;
    // `roundMax` counts only the waves of this fight.
    foes = ReportOfFoes(battle->GetDefendStatus(), battle->GetEndRound() + data.roundOffset,
                        data.roundMax + data.roundOffset, row ? row->npcTeams : NpcTeams());
  }
  GetLogic<LogicBattle>().EndWar(ReportOf(ours), foes);
  GetModel<BattleModel>().TakeWounds(ours);
}

void PanelBattleResult::TakeRewards(const Resendbattlewar_Pb* reply) {
  const Items rewards = reply ? ToItems(reply->battleget()) : Items();
  // The search runs from the end, so of several `Exp` items the last one is credited.
  const auto last =
      std::ranges::find(rewards.rbegin(), rewards.rend(), ItemType::Exp, &ItemData::type);
  if (last != rewards.rend()) CreditPlayer({*last});
  center->SetActive(!rewards.empty());
  if (rewards.empty()) {
    Tween::Move(*top, {0, -100, top->Position().z}, {.seconds = 0.5f});
    Tween::Move(*btn, {0, -190, btn->Position().z}, {.seconds = 0.5f});
  } else {
    items.Show(rewards);
  }
  // The pause starts with the reply, so the auto mode cannot leave before the rewards are on
  // screen.
  After(
      LogicBattleRobot::Pause(), [this] { Robot(); }, CallClock::Real);
}

// --- The end

void PanelBattleResult::Robot() {
  LogicBattleRobot& robot = LogicBattleRobot::GetInstance();
  if (IsOfFight()) {
    if (robot.IsRobotOpen()) EndPlayer();
    return;
  }
  robot.RobotStop(false);
  // A reference, so clearing it after a bad result switches the repetition off in `LogicBattle`
  // itself.
  bool& repeats = GetLogic<LogicBattle>().IsAuto;
  if (!IsGood()) repeats = false;
  if (repeats) ConfirmResult();
}

void PanelBattleResult::ConfirmResult() {
  LogicBattleRobot::GetInstance().RobotStop(true);
  // A run that has failed is not repeated, however soon its result is confirmed.
  if (!IsOfFight() && !IsGood()) GetLogic<LogicBattle>().IsAuto = false;
  EndPlayer();
}

void PanelBattleResult::EndPlayer() {
  // The button and the auto mode can both get here. Taking the callback out first lets it run
  // after the dialog has closed, and leaves nothing for a second call to run.
  const auto confirmed = std::exchange(clickCallBack, nullptr);
  if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
  CloseImmediate();
  if (confirmed) confirmed();
}

}  // namespace game
