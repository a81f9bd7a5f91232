#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What a friend's general gains as a helper from a degree of friendship on.
struct FriendEffectInfo {
  static constexpr TableSpec spec{.name = "friend_eft", .key = "min_val", .cacheAll = true};
  int min_val = 0;
  std::string desc;
  int effectKey = 0;  // an `EffectInfoConfig`
  float effectValue = 0;
  void Parse(Columns& row) {
    std::string effect;
    row("min_val", min_val);
    row("desc", desc);
    row("add_eft", effect);
    effectKey = TextParts(effect, ':').Int(0);
    effectValue = TextParts(effect, ':').Float(1);
  }
};

struct FriendEffectInfoList {
  static std::vector<const FriendEffectInfo*> friendEffectList() { return All<FriendEffectInfo>(); }
  /// Returns null below the first step.
  static const FriendEffectInfo* GetFriendEffectInfo(int friendship) {
    const FriendEffectInfo* reached = nullptr;
    for (const FriendEffectInfo* step : friendEffectList()) {
      if (step->min_val <= friendship) reached = step;
    }
    return reached;
  }
};

}  // namespace game
