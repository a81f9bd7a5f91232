#pragma once
#include "battle/model/units/Attributes.h"
#include "battle/unit/Person.h"

namespace game {

// Skills name their choices by these numbers, so they are part of the data format.
// clang-format off
enum class SkillSelectPersonType {
  Caster = 1, CasterHurter, CasterKiller, CasterAttackTarget, All, Frontest, Backest, Rd, MaxAttri,
  MinAttri = 10, CasterRound, CasterRoundIncCaster, MaxHpPercent, MinHpPercent, Trigger,
  TriggerOutSelf = 16, Other, CasterAttackTargetQuality, TriggerOutDied,
  CasterAttackRound = 20, CasterAttackRoundIncTarget, CasterRoundRd, CasterOutRd, TriggerRound,
  TriggerRoundIncTrigger = 25, CasterFront, FrontestMultiple, BackestMultiple,
  FrontestMultipleRdOne = 29, BackestMultipleRdOne, FrontestRound, BackestRound, FarestOutRadius,
  FarestInRadius = 34, OneComboPerson, AllComboPerson, Creator, Profession
};

enum class SkillSelectPointType {
  Caster = 1, CasterHurter, CasterKiller, CasterAttackTarget, All, FrontestPerson, BackestPerson,
  Rd = 8, MaxAttri, MinAttri, MostPersonInRange, EstCaster,
  Trigger = 15, CasterCenterRangeRd, CasterFrontRangeRd, CasterBackRangeRd
};

enum class BuffSelectPersonType {
  Carrier = 1, Creator, All, Frontest, Backest, Rd, MaxAttri, MinAttri, CarrierRound,
  CarrierRoundIncCarrier = 10, Other, AttackTarget, CarrierAttackTargetRound
};
// clang-format on

/// Picks out of a list of units. Distances count along x, from a unit's near edge. Of equals the
/// first wins; an empty list gives null.
struct PersonSelector {
  static Person* GetPersonByMaxAttri(const Persons& list, PersonAttriKeyRead key);
  static Person* GetPersonByMinAttri(const Persons& list, PersonAttriKeyRead key);
  static Person* GetPersonByMaxX(const Persons& list);  // by the right edge
  static Person* GetPersonByMinX(const Persons& list);  // by the left edge
  static Person* GetPersonByNearestToPoint(const Persons& list, float x);
  static Person* GetPersonByFarestToPoint(const Persons& list, float x);
  static Person* GetPersonByMaxHpPercent(const Persons& list);
  static Person* GetPersonByMinHpPercent(const Persons& list);
  /// The team of the list's first unit decides which end is the front.
  static Person* GetFrontest(const Persons& list);
  static Person* GetBackest(const Persons& list);

  /// A unit exactly at the radius is neither inside nor outside.
  static Persons GetPersonsByCenterRadius(Persons list, float center, float radius);
  static Persons GetPersonsByOutCenterRadius(Persons list, float center, float radius);
  static Persons GetPersonsByTwoPt(Persons list, float start, float end);
  /// Returns all in their order when there are no more, or the count is negative.
  static Persons GetPersonsByRandom(Persons list, int count);
  /// Returns the nearest first. It takes them, and the target, out of the list.
  static Persons GetPersonsByNearToPoint(Persons& list, const Person& target, int count);
  static Persons GetPersonByProfession(Persons list, int profession);
};

struct PointSelector {
  /// Returns the middle of the box around them, on the floor; for nobody it logs and gives zero.
  static Vector3 GetPersonsCenter(const Persons& units);
};

/// Returns a list of this unit, or an empty one.
inline Persons ListOf(Person* unit) { return unit ? Persons{unit} : Persons{}; }

inline Persons Without(Persons list, const Person* unit) {
  std::erase(list, unit);
  return list;
}

inline bool IsAmong(const Person* unit, const Persons& list) {
  return std::ranges::find(list, unit) != list.end();
}

/// Returns the unit when it lives and the viewer can see it, else null.
Person* IfInSight(const Person& viewer, Person* unit);
/// Returns a unit's attack target. A unit without a target first takes the nearest enemy, if it
/// may.
Person* FindAttackTarget(Person& unit);

}  // namespace game
