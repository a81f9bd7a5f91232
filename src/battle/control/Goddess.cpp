/*
 * Runs one team's goddess: skills fill a gauge, and a full price makes her appear. Her coming
 * hands out balls and triggers her skill, and until the timer runs out each automatic launch
 * brings its unit more balls. In auto battle every gain tries to call her, and Appear itself
 * checks the state and the price.
 */
#include "battle/control/Goddess.h"

#include "app/tools/RandomTool.h"
#include "battle/control/SkillLauncher.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"

namespace game {

// The controller's skillLauncher must exist by now, since its event is used here. The `mp` carried
// in does not count against gainLeft, which limits only what is gained in this fight.
Goddess::Goddess(TeamController& controller, GoddessStarInfo stars, const SkillDetailInfo& skill,
                 int mp)
    : goddessStarInfo(std::move(stars)),
      teamController(controller),
      skillDetailInfo(skill),
      gauge(std::max(mp, 0)),
      gainLeft(BattleConstants::Get().goddessExeTimes * BattleConstants::Get().goddessExeMp),
      appearTimer(goddessStarInfo.keep_time, 1) {
  On(controller.fight().BattleEvent.PersonUseSkill,
     [this](Person& caster, const SkillDetailInfo& cast, int multiple) {
       if (caster.team() == teamController.team()) UseSkill(cast, multiple);
     });
  On(controller.skillLauncher->onAutoLauncher, [this](Person& unit) {
    if (staying) GiveBalls(&unit, goddessStarInfo.series);
  });
  On(appearTimer.onTimer, [this] { Disappear(); });
}

void Goddess::UseSkill(const SkillDetailInfo& skill, int multiple) {
  const BattleConstants& rules = BattleConstants::Get();
  // Multiples 1 and 2 take the first two entries, and any other the third. If the table has no
  // such entry, nothing is gained.
  const size_t entry = multiple == 1 ? 0 : multiple == 2 ? 1 : 2;
  if (skill.isActive1()) {
    MpAdd(rules.goddessMpSkill1);
  } else if (skill.isActive2() && entry < rules.goddessMpSkill2.size()) {
    MpAdd(rules.goddessMpSkill2[entry]);
  }
}

void Goddess::MpAdd(int amount) {
  // The smallest limit decides: an amount of 50 at a gauge of 980 out of 1000, with 300 left to
  // gain, adds 20.
  const int gain = std::min({amount, BattleConstants::Get().goddessMaxMp - gauge, gainLeft});
  if (gain <= 0) return;
  gauge += gain;
  gainLeft -= gain;
  onMpChange.Raise(gauge);
  if (teamController.auto_()) Appear();
}

void Goddess::Appear() {
  constexpr int kLeaderBalls = 3;
  const Battlefield3D& fight = teamController.fight();
  const Team team = teamController.team();
  const int price = BattleConstants::Get().goddessExeMp;
  // Too little in the gauge, or a fight that is not under way, costs nothing.
  if (fight.state() != BattleState::Fighting || gauge < price) return;
  gauge -= price;
  onMpChange.Raise(gauge);
  onAppear.Raise();

  GiveBalls(leader(), kLeaderBalls);
  for (int count : goddessStarInfo.rand_skill) {
    // Each count draws anew, so one general may be picked twice. An empty list gives null, which
    // GiveBalls ignores.
    if (count != 0) GiveBalls(RandomTool::GetRandom(fight.GetPersonsByTeam_HasSkill2(team)), count);
  }
  staying = true;
  appearTimer.Reset();
  // During a pause the timer waits; Unpause starts it because `staying` is already set.
  if (!paused) appearTimer.Play();
  if (Person* caster = fight.GetRandomPerson(team, true, false)) {
    caster->personSkill.TriggerSkill(skillDetailInfo, caster, 1);
  }
}

void Goddess::Disappear() {
  staying = false;
  appearTimer.Reset();
}

void Goddess::GiveBalls(Person* unit, int count) {
  if (!unit || !unit->personModel.activeSkill2) return;
  teamController.BornSkillBall(*unit, *unit->personModel.activeSkill2, count);
}

/// A side without a leader takes its last general for him.
Person* Goddess::leader() const {
  Person* last = nullptr;
  for (Person* unit : teamController.fight().TeamOf(teamController.team())) {
    if (unit->personModel.isLeader) return unit;
    // Units with isCall() never stand in for the leader, so a side made up of them alone gives
    // null.
    if (!unit->isCall()) last = unit;
  }
  return last;
}

void Goddess::Pause() {
  paused = true;
  appearTimer.Stop();
}

void Goddess::Unpause() {
  // Playing needs both a pause that was really on and a goddess who is still there.
  if (std::exchange(paused, false) && staying) appearTimer.Play();
}

}  // namespace game
