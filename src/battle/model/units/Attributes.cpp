/*
 * Holds the table that ties final values of a unit to the numbered parts they are made from. `Of`
 * finds the row whose run of parts contains a number, and `IsWhole` tells how a part of that row
 * counts. No value is computed here: a row names its shape and points to a member of
 * `BattleConstants`.
 */
#include "battle/model/units/Attributes.h"

#include "battle/model/BattleConstants.h"

namespace game {

std::span<const Attribute> Attribute::All() {
  using enum Shape;
  using enum PersonAttriKeyWrite;
  using Read = PersonAttriKeyRead;
  using K = BattleConstants;
  // Static storage keeps the span, and the pointers that `Of` returns, valid for the whole run.
  // Two rows share the read key `AttackSpeed`, so that key does not identify a row.
  static constexpr Attribute all[] = {
      {Whole, Read::AttackDamage, AttackDamageBsc, 101},
      {Interval, Read::AttackSpeed, AttackIntervalBsc, 102},
      {Haste, Read::AttackSpeed, AttackSpeedUpPercentBsc, 103, 104, &K::HasteLvK},
      {Rate, Read::Hit, HitPercentBsc, 105, 107, &K::HitLvK},
      {Rate, Read::Dodge, DodgePercentBsc, 108, 109, &K::DodgeLvK},
      {Rate, Read::Block, BlockPercentBsc, 110, 111, &K::BlockLvK},
      {Rate, Read::Crit, CritPercentBsc, 112, 113, &K::CritLvK},
      {LinearRate, Read::CritAddition, CritAdditionPercentBsc, 114, 115, &K::CritDmgLvK},
      {Whole, Read::HpMax, HpMaxBsc, 116},
      {Whole, Read::HpRegeneration, HpRegenerationBsc, 117},
      {Whole, Read::PhysicalResistance, PhysicalResistanceBsc, 118},
      {Rate, Read::PhysicalResistanceBreak, PhysicalResistanceBreakPercentBsc, 119, 120,
       &K::SunderLvK},
      {Whole, Read::PhysicalResistanceBreakFixedValue, PhysicalResistanceBreakFixedValueBsc, 121},
      {Whole, Read::PhysicalDamageReduction, PhysicalDamageReductionBsc, 122},
      {Whole, Read::MagicResistance, MagicResistanceBsc, 123},
      {Rate, Read::MagicResistanceBreak, MagicResistanceBreakPercentBsc, 124, 125,
       &K::PenetrationLvK},
      {Whole, Read::MagicResistanceBreakFixedValue, MagicResistanceBreakFixedValueBsc, 126},
      {Whole, Read::MagicDamageReduction, MagicDamageReductionBsc, 127},
      {Rate, Read::SuckBlood, SuckBloodPercentBsc, 128, 129, &K::SuckBloodLvK},
      {Rate, Read::Healing, HealingPercentBsc, 130, 131, &K::CureLvK},
      {Rate, Read::BeHealingAdd, BeHealingAddPercentBsc, 132, 133, &K::HealLvK},
      {Rate, Read::BeHealingSub, BeHealingSubPercentBsc, 134, 135, &K::MortalLvK},
      {Rate, Read::CriticalBlock, CriticalBlockPercentBsc, 136, 137, &K::CriticalBlockLvK}};
  return all;
}

const Attribute* Attribute::Of(PersonAttriKeyWrite part) {
  for (const Attribute& one : All()) {
    // A row covers four numbers with a level and two without: Hit covers 9 to 12, AttackDamage 1
    // and 2. Numbers 33 to 36 belong to no row.
    if (part >= one.first && part < one.first + (one.HasLevel() ? 4 : 2)) return &one;
  }
  return nullptr;
}

bool Attribute::IsWhole(PersonAttriKeyWrite part) const {
  // With a level only the basic level part is whole: 11 for Hit, not 9. Otherwise the shape
  // decides, which rules out an interval in seconds.
  return HasLevel() ? part == first + 2 : shape == Shape::Whole && part == first;
}

}  // namespace game
