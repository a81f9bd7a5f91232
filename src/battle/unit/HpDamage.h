#pragma once
#include "battle/model/BattleTypes.h"
#include "battle/model/skills/SkillDetailInfo.h"

namespace game {

class Person;

/// One hit on its way to a unit. Effects change it in the `Front` events, before it is applied.
class HpDamage {
 public:
  Person* creator = nullptr;  // may be null or destroyed
  Person* target = nullptr;
  AttackStyle style = AttackStyle::Attack;
  const SkillDetailInfo* skillDetailInfo = nullptr;
  int skillMultiple = 0;
  BuffRow buffInfo;  // when a buff deals it
  DamageType type = DamageType::Physical;
  float damage = 0;  // before the defences
  bool hit = false, dodge = false, block = false, crit = false;
  bool absorb = false;  // a shield has swallowed some or all of it

  /// The life to take off.
  int value() const { return amount; }
  void SetValue(int value);
  /// Returns true when the value was at least the target's life at the moment it was set.
  bool kill() const { return kills; }

  // --- Each turns the outcome into another, and changes the value to match

  void AddHit();
  void DelHit();
  void AddDodge();
  void DelDodge();
  void AddBlock();
  void DelBlock();
  void AddCrit();
  void DelCrit();

  // --- Each makes the value 0 when the damage is of its type

  void ImmunePhysicalDamage() { ClearIf(DamageType::Physical); }
  void ImmuneMagicDamage() { ClearIf(DamageType::Magic); }
  void ImmunHolyDamage() { ClearIf(DamageType::Holy); }
  void ImmunDamage();
  void Clear() { SetValue(0); }

  std::string ToString() const;

 private:
  void ClearIf(DamageType immune);

  int amount = 0;
  bool kills = false;
};

/// One healing on its way to a unit.
struct HpHealing {
  Person* creator = nullptr;  // may be null or destroyed
  Person* target = nullptr;
  AttackStyle style = AttackStyle::Attack;
  const SkillDetailInfo* skillDetailInfo = nullptr;
  int skillMultiple = 0;
  int value = 0;  // the life to add
  bool crit = false;

  void AddCrit();
  void DelCrit();
  void Clear() { value = 0; }
  std::string ToString() const;
};

}  // namespace game
