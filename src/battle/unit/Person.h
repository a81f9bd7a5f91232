#pragma once
#include "battle/model/CD.h"
#include "battle/unit/Actions.h"
#include "battle/unit/PersonAffect.h"
#include "battle/unit/PersonBuff.h"
#include "battle/unit/PersonSkill.h"
#include "ui/generals/PersonAttachments.h"

namespace engine {
class Clips;
}

namespace game {

class Battlefield3D;
using Persons = std::vector<Person*>;

/// One fighter. He looks for the nearest enemy, walks up to him and strikes whenever he can; he
/// dies and rises by his life, and turns full spirit into a skill ball.
///
/// A unit stays in memory as long as its fight, also after it was removed. So a plain pointer to it
/// is always safe; ask `dead` or `destroyed`.
class Person final : public Component {
  std::shared_ptr<PersonModel> ownModel;

 public:
  Person(Battlefield3D& battle, std::shared_ptr<PersonModel> model, Object& figure);
  /// Starts its parts; it stands idle afterwards.
  void Init();
  /// Ends its casts, buffs and missiles and drops its listeners. Only the fight calls it; others
  /// ask for `Battlefield3D::DestroyPerson`.
  void Destroy();

  Battlefield3D& battle;
  PersonModel& personModel;
  PersonAttachments& personAttachments;
  Clips& clips;
  PersonEvents PersonEvent;

  ActionIdle actionIdle{*this};
  ActionMove actionMove{*this};
  ActionAttack actionAttack{*this};
  ActionSkill actionSkill{*this};
  ActionDie actionDie{*this};
  PersonBuff personBuff{*this};
  PersonAffect personAffect{*this};
  PersonSkill personSkill{*this};

  CD attackCD;
  bool standsStill = false;         // a practice dummy, which neither walks nor strikes by itself
  int index = 0;                    // its place in its team when it came
  Person* killer = nullptr;         // whose hit killed it
  Person* nearestHurter = nullptr;  // who dealt the last hit that it took
  int nearestHurt = 0;              // and how much that was
  std::string crtActionName;        // the clip that an action started last
  const GModelInfo::ActionInfo* crtActionInfo = nullptr;

  const std::string& name() const { return GetObject().Name(); }
  Team team() const { return personModel.team; }
  bool dead() const;  // falling, fallen or removed
  bool destroyed() const { return removed; }
  bool paused() const { return held; }
  float time() const;  // seconds on the field

  // --- Summoned units

  Person* creator = nullptr;
  bool saveAfterDie = true;  // stays in its team when it has fallen, so that it can be revived
  bool isCall() const { return creator != nullptr; }
  bool lifeForever() const { return lifespan == 0; }
  /// With `deadFollowCreator` it dies when its creator has fallen.
  void SetCreator(Person* summoner, bool deadFollowCreator);
  /// It dies after so many seconds from now; with 0 it lives on.
  void SetLiftSpan(float seconds);
  void ToDie() { personModel.SetHp(0); }

  // --- Where it is. Only x counts in the rules.

  const Vector3& position() const { return GetObject().Position(); }
  float x() const { return position().x; }
  float radius() const { return personModel.gModelInfo->radius; }
  float xLeft() const { return x() - radius(); }
  float xRight() const { return x() + radius(); }
  bool faceRight() const;
  /// Moves it along the lane and raises `Move`.
  void MoveBy(float distance);
  /// Turns it toward a point of the field.
  void Face(Vector3 point);
  /// Turns it along the lane.
  void FaceAlong(bool right);
  /// Holds it in place for so many seconds, unless it is held that way already.
  void DelayRun(float seconds);
  bool IsDelayed() const { return delayRunTimer.IsSet(); }

  /// Returns the distance between their middles. With the flag it ends at the other's near edge,
  /// and is at least 0.
  float DistanceToPerson(const Person& target, bool targetRadiusInfluence) const;
  /// Returns the distance from its middle. With the flag it begins at its near edge, and is at
  /// least 0.
  float DistanceToPt(float targetX, bool radiusInfluence) const;

  // --- Other units, in the order of their teams. Invisible ones of its own team always count.

  Person* attackTarget() const { return target; }
  /// Turns toward the new target, and drops it when that dies, vanishes or is removed.
  void SetAttackTarget(Person* value);
  /// Invisible enemies are found only before the first contact.
  Person* FindNearestEnemy() const;

  Persons GetPersonsBySide(Side side, bool excludeDied, bool excludeOtherInvisible) const;
  /// The others whose middle is within the radius of its own.
  Persons GetPersonsAround(Side side, bool excludeDied, bool excludeOtherInvisible,
                           float radius) const;
  Person* GetRandomPersonAround(Side side, bool excludeDied, bool excludeOtherInvisible,
                                float radius, const Persons& exculdePersonList = {}) const;
  Persons GetTeamate() const;  // the living others of its team
  Person* GetRandomTeamate() const;

  // --- Effects, lent by the pool. Each returns null when the figure lacks the point.

  /// Hangs an effect on the figure. It goes back after its length, unless that is -1.
  Ref<Object> AddEffectToBody(const EffectInfo& effectInfo);
  void RemoveEffectFromBody(const EffectInfo& effectInfo);
  /// Leaves an effect on the field where that point is now; with the flag, in front of the figure.
  Ref<Object> AddEffectToBattle(const EffectInfo& effectInfo, bool effectFront);

  // --- Looks

  /// Lays the ring of its side around its feet.
  void ShowSide();
  void SetInvisible(bool value);
  void SetAlpha(float value);
  /// Fades the figure out in two seconds, then hides it.
  void FadeOut();
  void StopFadeOut();
  /// Puts the figure and its shadow on a render layer.
  void SetLayer(int layer);

  // --- Its skill of type `Active`

  bool activeSkillEnable() const { return skillUsable; }
  void SetActiveSkillEnable(bool value);
  bool activeSkillEnalbeNow() const;

  /// Holds its actions, casts, buffs and clips; a second call does nothing.
  void Pause();
  void Unpause();

 private:
  void Frame() override;
  void Decide();
  void OnHpChanged(int before, int now);
  void BearGreatSkills();
  Ref<Object> PointOf(const EffectInfo& effectInfo) const;
  Ref<Object> BorrowFor(const EffectInfo& effectInfo);
  void ShowAlpha();

  Person* target = nullptr;
  Listeners onTarget{this};
  Subscription onCreatorFallen;
  Alarm lifeTimer, delayRunTimer;
  Call fade;
  float lifespan = 0, bornTimePoint = 0;
  float alpha = 1, faded = 0;
  bool removed = false, leaving = false, held = false, skillUsable = false;
};

/// Returns true for a unit that is still in the fight, alive or not.
inline bool Present(const Person* unit) { return unit && !unit->destroyed(); }
/// Returns true for a unit that is neither null nor dead.
inline bool Living(const Person* unit) { return unit && !unit->dead(); }

}  // namespace game
