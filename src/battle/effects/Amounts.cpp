/*
 * Works out how large an effect is from a kind of amount, a coefficient and the state of creator
 * and target. `AmountCodes` translates the code of a row into such a kind and hands it to
 * `AmountOf`, which does the sums. Missing input gives 0 or a logged fallback, so no caller has to
 * check beforehand.
 */
#include "battle/effects/Amounts.h"

#include "battle/effects/SkillTriggerCombo.h"

namespace game {
namespace {

constexpr float kLeastMissingShare = 0.2f;

float MissingHp(const PersonModel& model) { return float(model.hpMax() - model.hp()); }

// The missing health counts as at least a fifth of the maximum. With 900 of 1000 left and a
// coefficient of 0.5 the loss gives 50, but the floor gives 0.5 * 0.2 * 1000 = 100, which wins.
float MissingHpAtLeastAFifth(float coefficient, const PersonModel& model) {
  return std::max(coefficient * MissingHp(model),
                  coefficient * kLeastMissingShare * float(model.hpMax()));
}

float AttackOfPartners(const Person& creator, int skillId) {
  const SkillTriggerCombo* combo = SkillTriggerCombo::Of(creator, skillId);
  // Without the combo the creator's own attack stands in for the sum, after an error in the log.
  if (!combo) {
    Debugger::LogError(Format("AffectExecuter_1未找到组合技能{0}", skillId));
    return float(creator.personModel.attackDamage());
  }
  float sum = 0;
  for (const Person* partner : combo->useComboPersons) {
    sum += float(partner->personModel.attackDamage());
  }
  return sum;
}

}  // namespace

float AmountOf(Amount kind, float coefficient, const Person* creator, const Person& target,
               const SkillDetailInfo* skill) {
  using enum Amount;
  const PersonModel& its = target.personModel;
  switch (kind) {
    case Fixed:
      return coefficient;
    case ItsAttack:
      return coefficient * float(its.attackDamage());
    case ItsHp:
      return coefficient * float(its.hp());
    case ItsHpMax:
      return coefficient * float(its.hpMax());
    case ItsMissingHp:
      return coefficient * MissingHp(its);
    case ItsMissingHpAtLeastAFifth:
      return MissingHpAtLeastAFifth(coefficient, its);
    case ItsMissingShare:
      // A maximum of 0 would divide by zero, so it yields 0.
      return its.hpMax() > 0 ? coefficient * (MissingHp(its) / float(its.hpMax())) : 0;
    default:
      // The kinds above need no creator. Those of the second switch read him, so they give 0 when
      // he is absent.
      if (!Present(creator)) return 0;
  }
  const PersonModel& own = creator->personModel;
  switch (kind) {
    case OwnAttack:
      return coefficient * float(own.attackDamage());
    case OwnHp:
      return coefficient * float(own.hp());
    case OwnHpMax:
      return coefficient * float(own.hpMax());
    case OwnMissingHp:
      return coefficient * MissingHp(own);
    case OwnMissingHpAtLeastAFifth:
      return MissingHpAtLeastAFifth(coefficient, own);
    case Distance:
      return coefficient * creator->DistanceToPerson(target, false);
    case DistanceTimesAttack:
      return coefficient * creator->DistanceToPerson(target, false) * float(own.attackDamage());
    case LastHurt:
      return float(creator->nearestHurt);
    case ComboAttack:
      return coefficient * AttackOfPartners(*creator, skill ? skill->id : 0);
    default:
      return 0;
  }
}

void AddDistanceBonus(HpDamage& hit, float distance) {
  constexpr float kFarthest = 10, kMostBonus = 2;
  // The bonus grows with the distance up to 10. A hit of 100 from a distance of 5 gains 0.5 * 2 *
  // 100 and becomes 200; from 10 or farther it becomes 300.
  const float bonus = std::min(distance / kFarthest, 1.0f) * kMostBonus * float(hit.value());
  hit.SetValue(hit.value() + ToInt32(bonus));
}

void MakePlainHit(HpDamage& hit) {
  hit.absorb = false;
  hit.AddHit();
  hit.DelDodge();
  hit.DelCrit();
  hit.DelBlock();
}

std::optional<Amount> AmountCodes::Find(std::string_view code) const {
  // The code of a kind is its position in `kinds`, written as text, so reordering that list
  // changes what the rows mean.
  for (size_t number = 0; number < kinds.size(); ++number) {
    if (code == NumberText(number)) return kinds[number];
  }
  return std::nullopt;
}

float AmountCodes::Evaluate(std::string_view code, float coefficient, const Person* creator,
                            const Person& target, const SkillDetailInfo* skill) const {
  const auto kind = Find(code);
  // An unknown code is logged only if a complaint was given, and then counts as `Nothing`, which
  // comes to 0.
  if (!kind && !complaint.empty()) Debugger::LogError(complaint + std::string(code));
  return AmountOf(kind.value_or(Amount::Nothing), coefficient, creator, target, skill);
}

}  // namespace game
