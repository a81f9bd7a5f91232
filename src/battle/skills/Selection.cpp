// The units and points that a skill's selectors stand for.
#include "battle/effects/SkillTriggerCombo.h"
#include "battle/skills/SkillExecuter.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

using Pick = PersonSelector;

/// Returns up to `count` units, in the order in which `pick` takes them out of the list.
Persons OneAfterAnother(Persons list, int count, Person* (*pick)(const Persons&)) {
  // Each pick is erased before the next, so the same `pick` then finds the runner-up. `pick` is
  // not called with an empty list: a count of 3 with two units gives two, and a count of 0 gives
  // none.
  Persons picked;
  while (int(picked.size()) < count && !list.empty()) {
    picked.push_back(pick(list));
    std::erase(list, picked.back());
  }
  return picked;
}

// The partners come from the caster's combo trigger for that skill; `kindName` serves only the log
// when there is no such trigger.
Persons ComboPartners(const Person& caster, int skillId, std::string_view kindName) {
  if (const auto* combo = SkillTriggerCombo::Of(caster, skillId)) return combo->useComboPersons;
  Debugger::LogError(Format("{0}选人未找到组合技能{1}", kindName, skillId));
  return {};
}

Persons FirstOfGeneral(const Persons& list, int generalId) {
  for (Person* unit : list) {
    if (unit->personModel.generalInfo->id == generalId) return {unit};
  }
  return {};
}

/// `relation` is 1 for a higher quality than the caster's, 0 for the same and -1 for a lower one.
Persons IfQualityIs(int relation, const Person& caster, Person* unit) {
  if (!unit) return {};
  const int own = caster.personModel.quality(), its = unit->personModel.quality();
  // The two comparisons make a sign: own quality 3 against 5 gives 1 - 0 = 1, which fits only a
  // relation of 1; equal qualities give 0.
  return relation == (its > own) - (its < own) ? Persons{unit} : Persons{};
}

/// Tries eleven places from one end of the units to the other, and returns the last that has the
/// most units around it.
Vector3 MostCrowded(const Person& caster, const Persons& units, float radius) {
  constexpr int kSteps = 10;
  if (units.empty()) return Vector3(0);
  // The places are spread evenly between the outermost units, both ends included: with units from
  // -2 to 8 they lie 1 apart. A single unit makes all of them the same place.
  const float low = Pick::GetPersonByMinX(units)->x(), high = Pick::GetPersonByMaxX(units)->x();
  Vector3 best = caster.position();
  size_t most = 0;
  for (int i = 0; i <= kSteps; ++i) {
    const float x = low + (high - low) / kSteps * float(i);
    const size_t count = Pick::GetPersonsByCenterRadius(units, x, radius).size();
    // An equal count passes and replaces the earlier place, so counts of 1, 3, 3, 2 settle on the
    // third. Only x changes; y and z stay the caster's.
    if (count < most) continue;
    most = count;
    best.x = x;
  }
  return best;
}

Vector3 BeforeCaster(const Person& caster, Vector3 local) {
  const Object& figure = caster.GetObject();
  // The offset is scaled, then rotated, then added to the position, so it turns and grows with the
  // figure.
  const Vector3 point = figure.Position() + figure.Rotation() * (figure.Scale() * local);
  // Asked first so that the three texts are not built when the log would drop them.
  if (Debugger::Writes("Default")) {
    const auto text = [](Vector3 v) { return Format("({0}, {1}, {2})", v.x, v.y, v.z); };
    Debugger::Log(Format("caster:{0}_ro:{1}__v3:{2}", text(figure.WorldPosition()),
                         text(figure.Euler()), text(point)));
  }
  return point;
}

}  // namespace

// Reads the arguments once for all kinds, though their meaning depends on the kind. The first is
// mostly a side, but a relation for CasterAttackTargetQuality and a skill id for the combo kinds.
// The second serves as a radius, a number of units, an attribute key or an id, and the third
// limits a random choice.
Persons SkillExecuter::GetPersons(Person& caster, Person* trigger,
                                  const PersonSelectorInfo& selector) {
  using enum SkillSelectPersonType;
  if (caster.destroyed()) return {};
  const int first = ToInt32(selector.Arg(0)), number = ToInt32(selector.Arg(1));
  const int count = ToInt32(selector.Arg(2));
  const float reach = selector.Arg(1);
  // Computed for every kind; those whose first argument is not a side do not use it.
  const Persons side = caster.GetPersonsBySide(Side(first), true, true);
  // Null when another side is asked for, as the caster is then not in the list to be left out.
  const Person* casterIfOwnSide = Side(first) == Side::Self ? &caster : nullptr;

  const auto around = [&](const Person* centre) {
    // A missing centre gives an empty list, so kinds built on a target or a frontmost unit need no
    // check of their own.
    return centre ? Pick::GetPersonsByCenterRadius(side, centre->x(), reach) : Persons();
  };
  const auto beyond = [&] { return Pick::GetPersonsByOutCenterRadius(side, caster.x(), reach); };
  const auto attackTarget = [&] { return IfInSight(caster, FindAttackTarget(caster)); };
  const auto aroundTrigger = [&] {
    if (!Present(trigger)) return Persons();
    // The side is counted from the trigger here, not from the caster: Side::Self means the
    // trigger's own side.
    return Pick::GetPersonsByCenterRadius(trigger->GetPersonsBySide(Side(first), true, true),
                                          trigger->x(), reach);
  };

  switch (SkillSelectPersonType(selector.type)) {
    case Caster:
      return {&caster};
    case CasterHurter:
      return ListOf(IfInSight(caster, caster.nearestHurter));
    case CasterKiller:
      return ListOf(IfInSight(caster, caster.killer));
    case CasterAttackTarget:
      return ListOf(attackTarget());
    case All:
      return side;
    case Frontest:
      return ListOf(Pick::GetFrontest(side));
    case Backest:
      return ListOf(Pick::GetBackest(side));
    case Rd:
      return Pick::GetPersonsByRandom(side, number);
    case MaxAttri:
      return ListOf(Pick::GetPersonByMaxAttri(side, PersonAttriKeyRead(number)));
    case MinAttri:
      return ListOf(Pick::GetPersonByMinAttri(side, PersonAttriKeyRead(number)));
    case CasterRound:
      return Without(around(&caster), &caster);
    case CasterRoundIncCaster:
      return around(&caster);
    case MaxHpPercent:
      return ListOf(Pick::GetPersonByMaxHpPercent(side));
    case MinHpPercent:
      return ListOf(Pick::GetPersonByMinHpPercent(side));
    case Trigger:
      return ListOf(Present(trigger) ? trigger : nullptr);
    case TriggerOutSelf:
      return ListOf(Present(trigger) && trigger != &caster ? trigger : nullptr);
    case Other:
      return Without(side, &caster);
    case CasterAttackTargetQuality:
      return IfQualityIs(first, caster, attackTarget());
    case TriggerOutDied:
      // Asks for a living unit, where Trigger and TriggerOutSelf ask only that it is present.
      return ListOf(Living(trigger) ? trigger : nullptr);
    case CasterAttackRound:
      // The target itself is taken out before the draw, so it does not use up one of the `count`
      // places.
      return Pick::GetPersonsByRandom(Without(around(attackTarget()), attackTarget()), count);
    case CasterAttackRoundIncTarget:
      return Pick::GetPersonsByRandom(around(attackTarget()), count);
    case CasterRoundRd:
      return Pick::GetPersonsByRandom(Without(around(&caster), casterIfOwnSide), count);
    case CasterOutRd:
      return Pick::GetPersonsByRandom(beyond(), count);
    case TriggerRound:
      return Without(aroundTrigger(), casterIfOwnSide);
    case TriggerRoundIncTrigger:
      return aroundTrigger();
    case CasterFront:
      // The second point lies ahead of the caster and may be the smaller one: at x 4, facing left
      // with a reach of 3, the span runs from 4 to 1.
      return Without(Pick::GetPersonsByTwoPt(side, caster.x(),
                                             caster.x() + (caster.faceRight() ? reach : -reach)),
                     casterIfOwnSide);
    case FrontestMultiple:
      return OneAfterAnother(side, number, Pick::GetFrontest);
    case BackestMultiple:
      return OneAfterAnother(side, number, Pick::GetBackest);
    case FrontestMultipleRdOne:
      // First narrows the side to the `number` units nearest the front, then draws one of them.
      return Pick::GetPersonsByRandom(OneAfterAnother(side, number, Pick::GetFrontest), 1);
    case BackestMultipleRdOne:
      return Pick::GetPersonsByRandom(OneAfterAnother(side, number, Pick::GetBackest), 1);
    case FrontestRound:
      // The frontmost unit is the centre and stays in the list; only the caster is left out.
      return Without(around(Pick::GetFrontest(side)), &caster);
    case BackestRound:
      return Without(around(Pick::GetBackest(side)), &caster);
    case FarestOutRadius:
      return ListOf(Pick::GetPersonByFarestToPoint(beyond(), caster.x()));
    case FarestInRadius:
      return ListOf(Pick::GetPersonByFarestToPoint(around(&caster), caster.x()));
    case OneComboPerson:
      // Here the first argument is the id of the combo skill and the second that of the general
      // wanted among its partners.
      return FirstOfGeneral(ComboPartners(caster, first, "OneComboPerson"), number);
    case AllComboPerson:
      return ComboPartners(caster, first, "AllComboPerson");
    case Creator:
      return ListOf(Present(caster.creator) ? caster.creator : nullptr);
    case Profession:
      return Pick::GetPersonByProfession(side, number);
  }
  // Reached only with a number that has no case above, since each case returns.
  Debugger::LogError(Format("技能执行选择单位时，无效的SkillSelectPersonType: {0}", selector.type));
  return {};
}

Vector3 SkillExecuter::GetPoint(Person& caster, Person* trigger,
                                const PointSelectorInfo& selector) {
  using enum SkillSelectPointType;
  if (caster.destroyed()) return Vector3(0);
  // The kinds that go by units have the numbers and the arguments of the kinds that choose these.
  const auto units = [&] { return GetPersons(caster, trigger, {selector}); };
  // The same three arguments are an offset for the kinds that go by the caster. MostPersonInRange
  // reads the first as a side and the second as a radius instead.
  const Vector3 offset(selector.Arg(0), selector.Arg(1), selector.Arg(2));
  const float facing = caster.faceRight() ? 1 : -1;
  // Moves along x only, by a share of the first argument. With 6 there and a draw of 0.75, the
  // centre range gives +1.5; for a caster facing left, the front range gives -4.5 and the back
  // range +4.5.
  const auto along = [&](float share) {
    return caster.position() + Vector3(share * offset.x, 0, 0);
  };

  switch (SkillSelectPointType(selector.type)) {
    case Caster:
      return caster.position() + offset * facing;
    case CasterHurter:
    case CasterKiller:
    case CasterAttackTarget:
    case FrontestPerson:
    case BackestPerson:
    case MaxAttri:
    case MinAttri:
    case Trigger: {
      const Persons found = units();
      // Zero stands for no point, which is what Require tests for.
      return found.empty() ? Vector3(0) : found.front()->position();
    }
    case All:
    case Rd:
      // One point for the whole group, where the kinds above take the position of the first unit
      // found.
      return PointSelector::GetPersonsCenter(units());
    case MostPersonInRange:
      return MostCrowded(caster, caster.GetPersonsBySide(Side(ToInt32(offset.x)), true, true),
                         selector.Arg(1));
    case EstCaster:
      return BeforeCaster(caster, offset);
    case CasterCenterRangeRd:
      return along(Random().Float() - 0.5f);
    case CasterFrontRangeRd:
      return along(Random().Float() * facing);
    case CasterBackRangeRd:
      return along(Random().Float() * -facing);
  }
  Debugger::LogError(Format("技能执行选择点时，无效的SkillSelectPointType：{0}", selector.type));
  return Vector3(0);
}

}  // namespace game
