#pragma once
#include "cards/model/GeneralInfo.h"
#include "player/model/PropWarehouseModel.h"

namespace game {

/// What raises a general's priority value: stones of his rarity, of which he takes only so many,
/// and his own prop.
struct PriorityProps {
  const GeneralInfo& general;
  int stonesUsed = 0;

  /// Returns what the bag holds of them, his own prop last.
  PropRecords InBag() const;
  bool IsStone(const PropModel& prop) const;
  int AmountOf(const PropModel& prop) const;
  int StonesLeft() const { return std::max(general.pAddnum - stonesUsed, 0); }
  /// Returns how many of them may be used at once.
  int Bound(const PropModel& prop) const;
};

}  // namespace game
