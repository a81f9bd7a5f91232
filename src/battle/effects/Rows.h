#pragma once
#include "battle/model/BattleTypes.h"
#include "battle/model/skills/SkillDetailInfo.h"
#include "battle/model/units/Attributes.h"

/// Affects that casts and buffs make up themselves.
namespace game::rows {

/// Makes damage of so many times the creator's attack, plus a constant.
AffectInfo Damage(float timesAttack, DamageType type = DamageType::Physical, float constant = 0);
AffectInfo FixedDamage(float amount, DamageType type);
/// Makes a plain damage affect; `code` says of what the damage is a share, and what caps it.
AffectInfo DamageByCode(int code, float coefficient, DamageType type, float constant = 0,
                        int capCode = 0, float capCoefficient = 0);

/// The codes of the healing affect.
enum class HealBy { Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax };
AffectInfo Heal(HealBy code, float coefficient, float constant = 0);

AffectInfo AddBuff(int buffId);
AffectInfo ClearBuffs(int buffId);
AffectInfo ClearOneBuff(int buffId);
AffectInfo SpreadDisplays(int buffId);

/// Adds to a part of an attribute; with `cue` the change floats over the unit.
AffectInfo Attribute(PersonAttriKeyWrite key, float amount, bool cue = false);
AffectInfo SkillBalls(int skillId, int count = 1, float chance = 1);

/// Stands in for an affect that a row lacks.
const AffectInfo& Nothing();

}  // namespace game::rows
