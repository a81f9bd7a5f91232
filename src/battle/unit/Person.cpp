/*
 * Runs one fighter from its start on the field to its removal. Each frame updates the attack
 * cooldown, lets the unit choose between finding a target, walking and striking, and then moves
 * it. Changes of life and spirit arrive as model events, which lead to death, revival or skill
 * balls. The rest picks units by side and distance, and pauses or ends the parts together. `Init`
 * must come before the first frame, and after `Destroy` the unit counts as dead and removed.
 */
#include "battle/unit/Person.h"

#include "app/tools/RandomTool.h"
#include "battle/control/TeamController.h"
#include "battle/effects/SkillTrigger.h"
#include "battle/field/Battlefield3D.h"
#include "engine/motion/Clips.h"

namespace game {

// `ownModel` must stay declared ahead of the other members: members are built in order of
// declaration, and `personModel` and then `attackCD` read from it.
Person::Person(Battlefield3D& battle, std::shared_ptr<PersonModel> model, Object& figure)
    : ownModel(std::move(model)),
      battle(battle),
      personModel(*ownModel),
      personAttachments(figure.GetOrAttach<PersonAttachments>()),
      clips(figure.GetOrAttach<Clips>()),
      attackCD(personModel.attackSpeed()) {}

void Person::Init() {
  bornTimePoint = battle.time();
  PersonModelEvents& model = personModel.PersonModelEvent;
  // The listeners are set before the parts start, so changes that the parts make to the model are
  // already heard.
  On(model.Hp, [this](int before, int now) { OnHpChanged(before, now); });
  On(model.Mp, [this] { BearGreatSkills(); });
  On(model.AttackSpeed, [this](float, float seconds) { attackCD.interval = seconds; });
  On(model.Invisible, [this](bool, bool invisible) { SetInvisible(invisible); });
  actionIdle.Init();
  actionMove.Init();
  actionAttack.Init();
  actionSkill.Init();
  actionDie.Init();
  personBuff.Init();
  personSkill.Init();
  actionIdle.Idle();
}

void Person::Destroy() {
  // Ending the parts can lead back here, and `OnHpChanged` reads the same flag, so life that
  // changes during the removal neither kills nor revives. `removed` is set only near the end, so
  // until then `Present` still accepts the unit.
  if (std::exchange(leaving, true)) return;
  PersonEvent.Destroy.Raise();
  SetEnabled(false);
  // Buffs and casts go first, while what they undo can still act on the unit.
  personBuff.Destroy();
  personSkill.Destroy();
  actionAttack.Destroy();
  actionDie.Destroy();
  actionIdle.ClearNext();
  actionMove.MoveComplete();
  actionSkill.Destroy();
  personAttachments.SetEnabled(false);
  onCreatorFallen.End();
  lifeTimer.Cancel();
  // A running delay holds one count of `ForbidMove`, which its alarm would have given back. The
  // alarm is cancelled next, so the count is returned here.
  if (delayRunTimer.IsSet()) personModel.AddCount(Condition::ForbidMove, -1);
  delayRunTimer.Cancel();
  clips.Stop();
  SetAttackTarget(nullptr);
  PersonEvent.Clear();
  personModel.Destroy();
  removed = true;
  BattlePool::ReturnAllBelow(GetObject());
  if (const Ref<Object> ground = personAttachments.At(AttachmentDef::UnderFeet)) {
    BattlePool::ReturnAllBelow(*ground);
  }
}

// Relies on the order of `PersonState`: `Die` and every state after it count as dead.
bool Person::dead() const { return removed || personModel.state() >= PersonState::Die; }
float Person::time() const { return battle.time() - bornTimePoint; }

// --- What it does next

void Person::Frame() {
  if (held || Time().FrameTime() <= 0) return;
  attackCD.Update();
  // Until the defenders are activated they decide nothing, though their cooldown and movement
  // still update.
  if (team() == Team::Attack || battle.defenderActive()) Decide();
  actionMove.Update();
}

void Person::Decide() {
  const PersonState state = personModel.state();
  if (state == PersonState::Move && !personModel.forbidFind()) {
    // While walking, the nearest enemy is chosen anew each frame, so the unit can change its
    // target on the way. If finding is forbidden, it keeps the target it has.
    SetAttackTarget(FindNearestEnemy());
    return actionMove.Move(target);
  }
  if (state != PersonState::Idle) return;
  if (!Living(target)) {
    // A target found here is acted on in the next frame at the earliest.
    if (!personModel.forbidFind()) SetAttackTarget(FindNearestEnemy());
    return;
  }
  if (standsStill) return;
  // Measured from its own middle to the target's near edge: a target 10 away with radius 1 is at
  // 9, so a reach of 8 still has to walk.
  if (DistanceToPerson(*target, true) > personModel.attackDistance) return actionMove.Move(target);
  // The first unit within reach opens the fight for everyone. From then on `FindNearestEnemy`
  // skips invisible enemies.
  if (battle.state() == BattleState::Running) {
    battle.SetState(BattleState::Fighting);
    if (team() == Team::Attack) battle.ActiveDefender();
  }
  // The first contact may have set off a skill.
  if (attackCD.full() && personModel.state() == PersonState::Idle) actionAttack.Attack();
}

// `HpSub` and `HpAdd` carry the size of the change, `HpChange` its sign: from 100 to 70 they give
// 30 and -30.
void Person::OnHpChanged(int before, int now) {
  now < before ? PersonEvent.HpSub.Raise(before - now) : PersonEvent.HpAdd.Raise(now - before);
  PersonEvent.HpChange.Raise(now - before, now, before);
  if (leaving) return;
  // Life is read again instead of using `now`, because the listeners called above may have changed
  // it. Asking `dead` keeps one who is already falling from dying twice.
  if (personModel.hp() < 1 && !dead()) {
    actionDie.Die();
  } else if (before < 1 && personModel.hp() >= 1 && dead()) {
    // Only life that returns revives: one who was dismissed falls with all that he had.
    battle.RevivePerson(*this);
  }
}

// Turns each full bar of spirit into a share of one skill ball and keeps the rest: 250 spirit at a
// price of 100 gives 2 bars and leaves 50.
void Person::BearGreatSkills() {
  const int price = personModel.mpMax;
  if (!personModel.activeSkill1 || price <= 0 || personModel.mp() < price) return;
  const int bars = personModel.mp() / price;
  // The bars are counted before this line, as the remainder no longer shows them. The remainder is
  // below the price, so if this raises `Mp` again, the nested call ends at once.
  personModel.SetMp(personModel.mp() % price);
  if (TeamController* controller = battle.GetTeamController(team())) {
    controller->BornSkillBall(*this, personModel.activeSkill1.get(), bars);
  }
}

void Person::SetActiveSkillEnable(bool value) {
  if (std::exchange(skillUsable, value) != value) PersonEvent.ActiveSkillEnable.Raise(value);
}

bool Person::activeSkillEnalbeNow() const {
  return personSkill.skillTriggerActive && personSkill.skillTriggerActive->skillEnable();
}

// --- Summoned units

void Person::SetCreator(Person* summoner, bool deadFollowCreator) {
  if (creator) Debugger::LogError("逻辑错误:已经设置过creator了");
  creator = summoner;
  // Ends the tie to an earlier creator, so his fall no longer kills this unit.
  onCreatorFallen.End();
  if (!creator || !deadFollowCreator) return;
  onCreatorFallen = On(creator->PersonEvent.DieEnd, [this] { ToDie(); });
}

void Person::SetLiftSpan(float seconds) {
  // A new span replaces the old one and is counted from now, not from the unit's birth.
  lifeTimer.Cancel();
  lifespan = seconds;
  if (!lifeForever()) lifeTimer.Set(seconds, [this] { ToDie(); });
}

// --- Where it is

bool Person::faceRight() const {
  constexpr float kEdgeOn = 1e-5f;
  const float forward = GetObject().Forward().x;
  // When the figure is turned almost straight at or away from the viewer, x gives no clear side,
  // so attackers count as facing right and defenders left.
  return std::abs(forward) < kEdgeOn ? team() == Team::Attack : forward > 0;
}

void Person::MoveBy(float distance) {
  GetObject().SetPosition(position() + Vector3(distance, 0, 0));
  PersonEvent.Move.Raise(distance);
}

void Person::Face(Vector3 point) {
  // Levels the point with the unit, so the figure turns without tilting. A point equal to its own
  // position gives no direction and is skipped.
  point.y = position().y;
  if (!SamePoint(point, position())) GetObject().LookAt(battle.GetObject().ToWorld(point), true);
}

void Person::FaceAlong(bool right) { GetObject().SetEuler({0, right ? 90 : -90, 0}); }

void Person::DelayRun(float seconds) {
  // A second call during a delay neither lengthens nor restarts it, so one alarm always matches
  // one count of `ForbidMove`.
  if (!(seconds > 0) || delayRunTimer.IsSet()) return;
  delayRunTimer.Set(seconds, [this] { personModel.AddCount(Condition::ForbidMove, -1); });
  personModel.AddCount(Condition::ForbidMove, 1);
}

float Person::DistanceToPerson(const Person& other, bool targetRadiusInfluence) const {
  if (!targetRadiusInfluence) return std::abs(x() - other.x());
  // Standing at 0, a unit at 5 with radius 1 is 4 away; one at 0.5 overlaps and gives 0 instead of
  // -0.5.
  return std::max(other.x() >= x() ? other.xLeft() - x() : x() - other.xRight(), 0.0f);
}

float Person::DistanceToPt(float targetX, bool radiusInfluence) const {
  return std::max(std::abs(x() - targetX) - (radiusInfluence ? radius() : 0), 0.0f);
}

// --- Other units

void Person::SetAttackTarget(Person* value) {
  if (value == target) return;
  // Drops the listeners on the former target first, so its death can no longer affect the new
  // choice.
  onTarget.Clear();
  target = value;
  if (target) {
    const auto drop = [this, value] {
      // Acts only while this is still the target, so a late event of a former one does not clear
      // its successor.
      if (target == value) SetAttackTarget(nullptr);
    };
    onTarget.On(target->PersonEvent.DieStart, drop);
    onTarget.On(target->PersonEvent.Destroy, drop);
    onTarget.On(target->personModel.PersonModelEvent.Invisible, [drop](bool, bool invisible) {
      if (invisible) drop();
    });
    Face(target->position());
  }
  PersonEvent.AttackTargetChange.Raise();
}

Person* Person::FindNearestEnemy() const {
  const bool findsInvisible = battle.state() == BattleState::Running;
  Person* nearest = nullptr;
  float least = 0;
  for (Person* enemy : battle.TeamOf(OtherTeam(team()))) {
    if (enemy->dead() || (enemy->personModel.invisible() && !findsInvisible)) continue;
    const float distance = DistanceToPerson(*enemy, true);
    // On equal distances the one earlier in the team's order stays.
    if (nearest && distance >= least) continue;
    nearest = enemy;
    least = distance;
  }
  return nearest;
}

Persons Person::GetPersonsBySide(Side side, bool excludeDied, bool excludeOtherInvisible) const {
  Persons units;
  for (const Team one : {Team::Attack, Team::Defend}) {
    const bool own = one == team();
    if (side != Side::All && side != (own ? Side::Self : Side::Other)) continue;
    // The invisible filter is passed on only for the other team. Attackers come first in the
    // result, whichever side asks.
    const Persons found = battle.GetPersonsByTeam(one, excludeDied, excludeOtherInvisible && !own);
    units.insert(units.end(), found.begin(), found.end());
  }
  return units;
}

Persons Person::GetPersonsAround(Side side, bool excludeDied, bool excludeOtherInvisible,
                                 float reach) const {
  Persons units = GetPersonsBySide(side, excludeDied, excludeOtherInvisible);
  std::erase_if(units, [&](const Person* unit) {
    // Measured between the middles, so a large unit whose edge lies within reach may still be left
    // out.
    return unit == this || DistanceToPerson(*unit, false) > reach;
  });
  return units;
}

Person* Person::GetRandomPersonAround(Side side, bool excludeDied, bool excludeOtherInvisible,
                                      float reach, const Persons& exculdePersonList) const {
  Persons units = GetPersonsAround(side, excludeDied, excludeOtherInvisible, reach);
  std::erase_if(units, [&](Person* unit) { return std::ranges::count(exculdePersonList, unit); });
  return RandomTool::GetRandom(units);
}

Persons Person::GetTeamate() const {
  Persons units = battle.GetPersonsByTeam(team(), true, false);
  std::erase(units, this);
  return units;
}

Person* Person::GetRandomTeamate() const { return RandomTool::GetRandom(GetTeamate()); }

// --- Pauses

void Person::Pause() {
  // Pauses do not stack: one `Unpause` ends any number of them. `actionMove` has no call here
  // because `Frame` stops updating it while the unit is held.
  if (std::exchange(held, true)) return;
  actionIdle.Pause();
  actionAttack.Pause();
  actionSkill.Pause();
  personBuff.Pause();
  personSkill.Pause();
  personAttachments.Pause();
  clips.SetPaused(true);
  lifeTimer.Pause();
  delayRunTimer.Pause();
}

void Person::Unpause() {
  if (!std::exchange(held, false)) return;
  actionIdle.Unpause();
  actionAttack.Unpause();
  actionSkill.Unpause();
  personBuff.Unpause();
  personSkill.Unpause();
  personAttachments.Unpause();
  clips.SetPaused(false);
  lifeTimer.Unpause();
  delayRunTimer.Unpause();
}

}  // namespace game
