#pragma once
#include <string_view>

#include "app/text/ItemData.h"

namespace game {

/// What the ranks from `first` to `last` of the limited draw earn.
struct RankRewardInfo {
  int first = 0, last = 0;
  Items rewards;

  /// Returns "1" or "4-10".
  std::string rank() const;
};

/// The definition of a limited draw, as its activity's value packs it. Broken entries are left out.
struct TimeLimitedEvent {
  struct Chest {
    int points = 0;
    Items rewards;
  };

  static TimeLimitedEvent Parse(std::string_view value);

  /// Returns how far the bar is filled from the chest before up to this one, from 0 to 1.
  float FillUpTo(size_t chest, int points) const;

  Items prizes;
  int rankingMinReward = 0;  // the points that a ranked place takes
  std::vector<Chest> chests;
  std::vector<RankRewardInfo> rankRewards;
  std::string picture;  // an address; empty = no picture
};

}  // namespace game
