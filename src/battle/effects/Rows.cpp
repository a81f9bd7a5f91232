/*
 * Builds affects in code in the form that rows have: a type number and its arguments as texts.
 * They are read by position, so the order within each list must match what the affect of that type
 * expects.
 */
#include "battle/effects/Rows.h"

namespace game::rows {

AffectInfo Damage(float timesAttack, DamageType type, float constant) {
  return DamageByCode(1, timesAttack, type, constant);
}

// The amount travels as the constant, with a coefficient of 0.
AffectInfo FixedDamage(float amount, DamageType type) { return DamageByCode(0, 0, type, amount); }

AffectInfo DamageByCode(int code, float coefficient, DamageType type, float constant, int capCode,
                        float capCoefficient) {
  return {1,
          {NumberText(code), ExactText(coefficient), NumberText(int(type)), ExactText(constant),
           NumberText(capCode), ExactText(capCoefficient)}};
}

AffectInfo Heal(HealBy code, float coefficient, float constant) {
  // The order of `HealBy` is the code itself, `OwnHpMax` being 3, so its entries must not be
  // rearranged.
  return {2, {NumberText(int(code)), ExactText(coefficient), ExactText(constant)}};
}

AffectInfo AddBuff(int buffId) { return {6, {NumberText(buffId)}}; }
AffectInfo ClearBuffs(int buffId) { return {7, {"4", NumberText(buffId)}}; }
AffectInfo ClearOneBuff(int buffId) { return {7, {"5", NumberText(buffId)}}; }
AffectInfo SpreadDisplays(int buffId) { return {26, {NumberText(buffId)}}; }

AffectInfo Attribute(PersonAttriKeyWrite key, float amount, bool cue) {
  return {4, {"0", ExactText(amount), NumberText(int(key)), cue ? "1" : "0"}};
}

AffectInfo SkillBalls(int skillId, int count, float chance) {
  return {23, {NumberText(skillId), NumberText(count), ExactText(chance)}};
}

const AffectInfo& Nothing() {
  // It names no buff to clear. Being static, it can be handed out by reference, as `AffectAt`
  // does.
  static const AffectInfo kClearsNoBuff{7, {"4"}};
  return kClearsNoBuff;
}

}  // namespace game::rows
