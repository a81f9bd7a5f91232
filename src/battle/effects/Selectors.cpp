/*
 * Picks units or a point out of lists for skills and buffs. Every pick of a single unit ends in
 * one search for the greatest measure, and a pick of the least negates the measure first. The
 * picks that return a list mostly work on their own copy and strike out what fails, so the
 * caller's list stays whole; GetPersonsByNearToPoint alone changes the list it is given. The free
 * functions at the end settle whom a unit can see and whom it attacks.
 */
#include "battle/effects/Selectors.h"

#include "app/tools/RandomTool.h"
#include "battle/model/units/PersonAttri.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

// The empty check has to come first: for an empty list max_element returns the end, which must not
// be dereferenced.
Person* WithMost(const Persons& list, const std::function<float(const Person*)>& measure) {
  return list.empty() ? nullptr : *std::ranges::max_element(list, {}, measure);
}

}  // namespace

Person* PersonSelector::GetPersonByMaxAttri(const Persons& list, PersonAttriKeyRead key) {
  return WithMost(list, [=](auto* unit) { return PersonAttri::Read(unit->personModel, key); });
}

Person* PersonSelector::GetPersonByMinAttri(const Persons& list, PersonAttriKeyRead key) {
  // Negated, 30 and 50 become -30 and -50, so the unit with 30 wins.
  return WithMost(list, [=](auto* unit) { return -PersonAttri::Read(unit->personModel, key); });
}

Person* PersonSelector::GetPersonByMaxX(const Persons& list) {
  return WithMost(list, [](auto* unit) { return unit->xRight(); });
}

Person* PersonSelector::GetPersonByMinX(const Persons& list) {
  return WithMost(list, [](auto* unit) { return -unit->xLeft(); });
}

Person* PersonSelector::GetPersonByNearestToPoint(const Persons& list, float x) {
  return WithMost(list, [=](auto* unit) { return -unit->DistanceToPt(x, true); });
}

Person* PersonSelector::GetPersonByFarestToPoint(const Persons& list, float x) {
  return WithMost(list, [=](auto* unit) { return unit->DistanceToPt(x, true); });
}

Person* PersonSelector::GetPersonByMaxHpPercent(const Persons& list) {
  return GetPersonByMaxAttri(list, PersonAttriKeyRead::HpPercent);
}

Person* PersonSelector::GetPersonByMinHpPercent(const Persons& list) {
  return GetPersonByMinAttri(list, PersonAttriKeyRead::HpPercent);
}

Person* PersonSelector::GetFrontest(const Persons& list) {
  if (list.empty()) return nullptr;
  // Attackers have their front at the greater x, the other team at the smaller.
  return list.front()->team() == Team::Attack ? GetPersonByMaxX(list) : GetPersonByMinX(list);
}

Person* PersonSelector::GetBackest(const Persons& list) {
  if (list.empty()) return nullptr;
  return list.front()->team() == Team::Attack ? GetPersonByMinX(list) : GetPersonByMaxX(list);
}

Persons PersonSelector::GetPersonsByCenterRadius(Persons list, float center, float radius) {
  std::erase_if(list, [=](Person* unit) { return !(unit->DistanceToPt(center, true) < radius); });
  return list;
}

Persons PersonSelector::GetPersonsByOutCenterRadius(Persons list, float center, float radius) {
  std::erase_if(list, [=](Person* unit) { return !(unit->DistanceToPt(center, true) > radius); });
  return list;
}

Persons PersonSelector::GetPersonsByTwoPt(Persons list, float start, float end) {
  // A span from 10 to 4 becomes centre 7 and radius 3, so the ends may come in either order.
  return GetPersonsByCenterRadius(std::move(list), (start + end) / 2, std::abs(end - start) / 2);
}

Persons PersonSelector::GetPersonsByRandom(Persons list, int count) {
  return count < 0 ? list : RandomTool::GetRandoms(std::move(list), count);
}

Persons PersonSelector::GetPersonsByNearToPoint(Persons& list, const Person& target, int count) {
  // The target goes first, or it could be picked as its own neighbour.
  std::erase(list, &target);
  Persons nearest;
  // With five others and a count of 2, two are returned and three stay in the caller's list. A
  // count of zero or less takes nobody, yet the target is still gone.
  while (int(nearest.size()) < count && !list.empty()) {
    nearest.push_back(GetPersonByNearestToPoint(list, target.x()));
    std::erase(list, nearest.back());
  }
  return nearest;
}

Persons PersonSelector::GetPersonByProfession(Persons list, int profession) {
  std::erase_if(list, [=](Person* unit) {
    return int(unit->personModel.generalInfo->profession) != profession;
  });
  return list;
}

Vector3 PointSelector::GetPersonsCenter(const Persons& units) {
  if (units.empty()) {
    Debugger::Log("在计算目标中心点时，目标为空！");
    return Vector3(0);
  }
  // The box ignores how the units crowd: x values of 0, 2 and 10 give 5, where an average would
  // give 4.
  Vector3 low = units.front()->position(), high = low;
  for (const Person* unit : units) {
    low = glm::min(low, unit->position());
    high = glm::max(high, unit->position());
  }
  return {(low.x + high.x) / 2, 0, (low.z + high.z) / 2};
}

Person* IfInSight(const Person& viewer, Person* unit) {
  if (!Living(unit)) return nullptr;
  return unit->team() == viewer.team() || !unit->personModel.invisible() ? unit : nullptr;
}

Person* FindAttackTarget(Person& unit) {
  // A target once set is kept even if another enemy is nearer; forbidFind stops only the search
  // for a new one.
  if (!unit.attackTarget() && !unit.personModel.forbidFind()) {
    unit.SetAttackTarget(unit.FindNearestEnemy());
  }
  return unit.attackTarget();
}

}  // namespace game
