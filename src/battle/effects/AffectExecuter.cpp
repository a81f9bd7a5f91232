/*
 * Turns an affect row into the executer registered under its `executeId` and runs it on the
 * target. `Run` builds the object with its arguments and starts it at once; derived classes do
 * their work in `StartExecute`, using `Hurt` and `Heal`, which compute through `HpLogic` and
 * deliver through the target's `PersonAffect`.
 */
#include "battle/effects/AffectExecuter.h"

#include "battle/unit/HpLogic.h"

namespace game {
namespace {

struct AllAffects : Affects {
  AllAffects() : Affects("affect") { AddAffects(*this); }
};

}  // namespace

Affects& AffectExecuter::All() { return Service<AllAffects>(); }

AffectExecuter::AffectExecuter(const Given& given)
    : args(given.affectInfo.executeArgs, {given.skillDetailInfo ? given.skillDetailInfo->id : 0,
                                          "affect", given.affectInfo.executeId}),
      creator(Present(given.creator) ? given.creator : nullptr),
      target(given.target),
      affectFactor(given.affectFactor),
      skillDetailInfo(given.skillDetailInfo),
      skillMultiple(given.skillMultiple) {}

std::unique_ptr<AffectExecuter> AffectExecuter::Run(const AffectInfo& affectInfo, Person* creator,
                                                    Person& target, float affectFactor,
                                                    const SkillDetailInfo* skillDetailInfo,
                                                    int skillMultiple) {
  auto affect = All().Make(affectInfo.executeId, {affectInfo, creator, target, affectFactor,
                                                  skillDetailInfo, skillMultiple});
  // On a destroyed target nothing is executed, yet the object is still returned, so a result that
  // is not null does not prove that the affect took place.
  if (affect && !target.destroyed()) affect->StartExecute();
  return affect;
}

// The answer for affects that do not override it; the caller gets an empty value.
std::optional<AffectInfo> AffectExecuter::GetRevertAffect() const {
  Debugger::LogError("该效果不支持还原");
  return std::nullopt;
}

HpDamage AffectExecuter::Hurt(Person& victim, float amount, DamageType type) const {
  HpDamage hit =
      HpLogic::SkillDamage(amount, type, creator, victim, skillDetailInfo, skillMultiple);
  victim.personAffect.BeHpDamage(hit);
  return hit;
}

void AffectExecuter::Heal(Person& patient, float amount) const {
  patient.personAffect.BeHpHealing(
      HpLogic::SkillHealing(amount, creator, patient, skillDetailInfo, skillMultiple));
}

}  // namespace game
