#pragma once
#include <span>

namespace game {

struct BattleConstants;

// Skills name attributes by these numbers, so they are part of the data format.
// clang-format off

/// The final values of a unit.
enum class PersonAttriKeyRead {
  Null = 0,
  AttackDamage = 1, AttackDistance, AttackSpeed, Hit, Dodge, Block, Crit, CritAddition,
  Hp = 9, HpMax, HpRegeneration, MoveSpeed, Mp, MpMax,
  PhysicalResistance = 16, PhysicalResistanceBreak, PhysicalResistanceBreakFixedValue,
  PhysicalDamageReduction = 19,
  MagicResistance = 20, MagicResistanceBreak, MagicResistanceBreakFixedValue, MagicDamageReduction,
  SuckBlood = 24, Healing, BeHealingAdd, BeHealingSub, HpPercent, CriticalBlock
};

/// The parts that they are made of, in pairs: a basic part, and a share of it that is added.
enum class PersonAttriKeyWrite {
  Null = 0,
  AttackDamageBsc = 1, AttackDamagePct,
  AttackIntervalBsc = 3, AttackIntervalPct,
  AttackSpeedUpPercentBsc = 5, AttackSpeedUpPercentPct,
  AttackSpeedUpLevelBsc = 7, AttackSpeedUpLevelPct,
  HitPercentBsc = 9, HitPercentPct,
  HitLevelBsc = 11, HitLevelPct,
  DodgePercentBsc = 13, DodgePercentPct,
  DodgeLevelBsc = 15, DodgeLevelPct,
  BlockPercentBsc = 17, BlockPercentPct,
  BlockLevelBsc = 19, BlockLevelPct,
  CritPercentBsc = 21, CritPercentPct,
  CritLevelBsc = 23, CritLevelPct,
  CritAdditionPercentBsc = 25, CritAdditionPercentPct,
  CritAdditionLevelBsc = 27, CritAdditionLevelPct,
  HpMaxBsc = 29, HpMaxPct,
  HpRegenerationBsc = 31, HpRegenerationPct,
  PhysicalResistanceBsc = 37, PhysicalResistancePct,
  PhysicalResistanceBreakPercentBsc = 39, PhysicalResistanceBreakPercentPct,
  PhysicalResistanceBreakLevelBsc = 41, PhysicalResistanceBreakLevelPct,
  PhysicalResistanceBreakFixedValueBsc = 43, PhysicalResistanceBreakFixedValuePct,
  PhysicalDamageReductionBsc = 45, PhysicalDamageReductionPct,
  MagicResistanceBsc = 47, MagicResistancePct,
  MagicResistanceBreakPercentBsc = 49, MagicResistanceBreakPercentPct,
  MagicResistanceBreakLevelBsc = 51, MagicResistanceBreakLevelPct,
  MagicResistanceBreakFixedValueBsc = 53, MagicResistanceBreakFixedValuePct,
  MagicDamageReductionBsc = 55, MagicDamageReductionPct,
  SuckBloodPercentBsc = 57, SuckBloodPercentPct,
  SuckBloodLevelBsc = 59, SuckBloodLevelPct,
  HealingPercentBsc = 61, HealingPercentPct,
  HealingLevelBsc = 63, HealingLevelPct,
  BeHealingAddPercentBsc = 65, BeHealingAddPercentPct,
  BeHealingAddLevelBsc = 67, BeHealingAddLevelPct,
  BeHealingSubPercentBsc = 69, BeHealingSubPercentPct,
  BeHealingSubLevelBsc = 71, BeHealingSubLevelPct,
  CriticalBlockPercentBsc = 73, CriticalBlockPercentPct,
  CriticalBlockLevelBsc = 75, CriticalBlockLevelPct,
};

// clang-format on

/// One attribute of a unit: its parts, how they make its value, and what a change is called.
struct Attribute {
  enum class Shape {
    Whole,       // one pair of parts, rounded down
    Rate,        // a pair for the share, and a pair for a level that adds level / (K + level)
    LinearRate,  // the same, but the level adds level / K
    Interval,    // one pair, in seconds
    Haste        // a rate that shortens the interval
  };

  Shape shape;
  PersonAttriKeyRead read;
  PersonAttriKeyWrite first;  // its other parts follow
  int text, levelText = 0;    // what its pairs are called
  float BattleConstants::*levelK = nullptr;

  bool HasLevel() const { return levelK != nullptr; }
  /// Returns true for a basic part that holds a whole number.
  bool IsWhole(PersonAttriKeyWrite part) const;

  static std::span<const Attribute> All();
  /// Returns null for a number that is no key.
  static const Attribute* Of(PersonAttriKeyWrite part);
};

/// The part that comes so many places after another.
constexpr PersonAttriKeyWrite operator+(PersonAttriKeyWrite part, int places) {
  return PersonAttriKeyWrite(int(part) + places);
}

}  // namespace game
