#pragma once
#include "battle/unit/HpDamage.h"

namespace game {

/// The rules of damage and healing. They roll the dice and return a record; the target's
/// `PersonAffect` applies it. Without a creator a hit misses and a healing heals nothing.
struct HpLogic {
  /// A normal attack can miss, be dodged, be blocked or be critical.
  static HpDamage AttackDamage(Person* creator, Person& target);
  /// A skill can only miss or be critical.
  static HpDamage SkillDamage(float damage, DamageType damageType, Person* creator, Person& target,
                              const SkillDetailInfo* skillDetailInfo, int skillMultiple);
  /// The next two roll a record again, between two other units.
  static HpDamage& ResetAttackDamage(HpDamage& record, Person* creator, Person& target);
  static HpDamage& ResetSkillDamage(HpDamage& record, Person* creator, Person& target);

  static HpHealing AttackHealing(float healing, Person* creator, Person& target);
  static HpHealing SkillHealing(float healing, Person* creator, Person& target,
                                const SkillDetailInfo* skillDetailInfo, int skillMultiple);

  // --- What is left after the defences; it may be 0 or less

  static int GetDamage(float damage, DamageType type, const Person* attacker,
                       const Person& defender);
  static int GetPhysicalDamage(float damage, const Person* attacker, const Person& defender);
  static int GetMagicDamage(float damage, const Person* attacker, const Person& defender);
  static int GetHolyDamage(float damage);

  // --- On a stage above his level the player deals less and takes more. The factors are shares
  // that are added to each side's damage, and hold until they are set again.

  static void SetLvRepress(int playerLv, int stageLv);
  static void ClearLvRepress();
  static void SetLvRepressAtk(float v);
  static void SetLvRepressDef(float v);
  static float lvRepressAtk();
  static float lvRepressDef();
  static void DoLvRepress(HpDamage& record);
};

}  // namespace game
