/*
 * Keeps a pool of the side's units that have a ball skill, draws one by weight and gives him a
 * ball once a countdown is full. Battle events fill and thin the pool, and the arrival of the side
 * also brings the opening balls and the first draw. After that `OnUpdate` drives everything: it
 * counts, launches the ball of the drawn unit, then draws the next. The drawn unit and his waiting
 * time are fixed at the draw, so later changes of the pool show only from the next draw on.
 */
#include "battle/control/SkillLauncher.h"

#include "app/log/Debugger.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/kinds/PlayerData.h"
#include "engine/objects/Engine.h"

namespace game {

SkillLauncher::SkillLauncher(TeamController& controller) : teamController(controller) {
  BattleEvents& news = controller.fight().BattleEvent;
  const bool attacks = controller.team() == Team::Attack;
  On(attacks ? news.AttackerCome : news.DefenderCome, [this, attacks] {
    InitPool();
    // Later waves of defenders get a new pool but no opening balls, and the draw made earlier
    // stands until its unit has left.
    if (!attacks && teamController.fight().round() > 0) return;
    LauncherInit();
    CreateNext();
  });
  On(news.CallPerson, [this](Person& unit) { AddToPool(unit, 1); });
  On(news.PersonRevive, [this](Person& unit) { AddToPool(unit, 1); });
  On(news.PersonDie, [this](Person& unit) { RemoveFromPool(unit); });
  On(news.PersonDestroy, [this](Person& unit) { RemoveFromPool(unit); });
}

// --- Who can be drawn

void SkillLauncher::InitPool() {
  pool.clear();
  for (Person* unit : teamController.fight().TeamOf(teamController.team())) {
    const bool leads = unit->personModel.isLeader;
    AddToPool(*unit, leads ? BattleConstants::Get().leaderWeightForSkillLaunch : 1);
  }
}

void SkillLauncher::AddToPool(Person& unit, float weight) {
  // Only units with `activeSkill2` enter, which is why `LaunchBallOf` can dereference it
  // unchecked.
  if (unit.team() != teamController.team() || !unit.personModel.activeSkill2) return;
  // A unit already in the pool keeps its one lot and its old weight.
  if (std::ranges::count(pool, &unit, &Lot::unit) == 0) pool.push_back({&unit, weight});
}

void SkillLauncher::RemoveFromPool(const Person& unit) {
  std::erase_if(pool, [&](const Lot& lot) { return lot.unit == &unit; });
}

/// The leader's weight counts even when he has no ball skill or has fallen.
float SkillLauncher::cd() const {
  // The first in the pool counts with the leader's weight and each further one adds 1, up to
  // `skillLaunchMax`. With an interval of 2, a maximum of 8 and a leader's weight of 3, four units
  // would weigh 6 and wait 2 * 8 / 6, about 2.7 seconds.
  const BattleConstants& rules = BattleConstants::Get();
  const float weight =
      std::min(rules.leaderWeightForSkillLaunch + float(pool.size()) - 1, rules.skillLaunchMax);
  if (pool.empty() || weight <= 0) return 0;
  return rules.skillLaunchInterval * rules.skillLaunchMax / weight;
}

/// The pool must not be empty.
Person& SkillLauncher::Draw() {
  const PlayerData& battle = teamController.fight().playerData;
  const std::vector<int>& script = battle.localAttackSkillBalls;
  if (teamController.team() == Team::Attack && battle.type == PlayerType::LocalNpcs &&
      !script.empty()) {
    // The script counts units from 1 and starts over at its end. An entry of 3 takes `pool[2]`;
    // one beyond the pool takes the first unit, and so does 0, because -1 becomes a huge `size_t`.
    const auto place = size_t(script[indexForLocalNpcs++ % script.size()] - 1);
    return *pool[place < pool.size() ? place : 0].unit;
  }
  float total = 0;
  for (const Lot& lot : pool) total += lot.weight;
  // The drawn number walks along the weights. With weights 3, 1, 1 and a random 0.7 it starts at
  // 3.5, is 0.5 after the first lot and falls below zero at the second, which wins.
  float drawn = Random().Float(0, 1) * total;
  for (const Lot& lot : pool) {
    drawn -= lot.weight;
    if (drawn <= 0) return *lot.unit;
  }
  // Reached only if rounding leaves a small rest after the last lot.
  return *pool.back().unit;
}

// --- Launches

void SkillLauncher::LauncherInit() {
  const Persons units = teamController.fight().TeamOf(teamController.team());
  for (Person* unit : units) {
    // A general who comes with full spirit answers any change of it with the ball of his great
    // skill.
    PersonModel& model = unit->personModel;
    if (model.mp() >= model.mpMax) model.SetMp(int64_t(model.mp()) + 1);
  }
  // Without a leader these counts keep their defaults.
  BattleConstants::InitSkillCount counts;
  const auto leader =
      std::ranges::find_if(units, [](const Person* unit) { return unit->personModel.isLeader; });
  if (leader != units.end()) {
    const PersonModel& model = (*leader)->personModel;
    counts = BattleConstants::Get().SetInitSkillCount(model.rebirth(), model.quality());
    const auto launch = [&](const SkillRow& skill, int count) {
      for (int i = 0; skill && i < std::min(count, BallRow::kLength); ++i) {
        teamController.BornSkillBall(**leader, *skill, 1);
      }
    };
    launch(model.activeSkill2, counts.count2);
    launch(model.activeSkill1, counts.count1);
  }
  // The random balls come after the leader's own, so they get only the room that is left in the
  // row.
  for (int i = 0; i < std::min(counts.countRandom, BallRow::kLength) && !pool.empty(); ++i) {
    LaunchBallOf(Draw());
  }
}

void SkillLauncher::LaunchBallOf(Person& unit) {
  teamController.BornSkillBall(unit, *unit.personModel.activeSkill2, 1);
}

void SkillLauncher::CreateNext() {
  // With an empty pool the earlier draw stays as it was, so `OnUpdate` has to test `coming` again
  // after this call.
  if (pool.empty()) return;
  coming = &Draw();
  nextCD = cd();
  onNextChange.Raise(*coming);
}

void SkillLauncher::OnUpdate() {
  const Battlefield3D& fight = teamController.fight();
  if (fight.state() != BattleState::Fighting) return;
  // One who has only fallen still gets his ball; one who has left the field would stop all others.
  if (!Present(coming)) CreateNext();
  if (!Present(coming)) return;
  if (!fight.countdownTimerIsRunning()) {
    return Debugger::LogError("SkillLauncher cd未paused状态下，战场记时器暂停");
  }
  if (cdCrt < nextCD) {
    cdCrt += float(Time().FrameTime());
    return onCDChange.Raise(cdCrt, nextCD);
  }
  // The full count is kept while the row is full, so the ball comes in the first frame that finds
  // room.
  if (teamController.skillBalls().size() >= BallRow::kLength) return;
  cdCrt = 0;
  LaunchBallOf(*coming);
  onAutoLauncher.Raise(*coming);
  // Must follow the launch and its event, since it replaces `coming`.
  CreateNext();
  onCDChange.Raise(0, nextCD);
}

}  // namespace game
