#pragma once
#include <optional>
#include <unordered_map>

#include "app/tables/Columns.h"

namespace game {

/// One layer of a place: tiles side by side that pass as the camera moves.
struct BGLayerDetailInfo {
  float speed = 0;     // in times the camera's; 0 stands still
  float fixWidth = 0;  // of one tile, in units of the lane
  int maxIndex = 0;    // how many different tiles take turns
  void Parse(Columns& row);
  std::string TileName(int number) const;
};

/// A place where battles are fought, the nearest layer first.
struct BattleGroundInfo {
  int id = 0;
  std::vector<BGLayerDetailInfo> layers;
  void Parse(Columns& row);
};

/// Reads the places, each when it is first asked for.
class BattleGroundInfoList {
 public:
  /// Returns null when the asset is missing or malformed.
  static const BattleGroundInfo* GetBattleGroundById(int id);

 private:
  std::unordered_map<int, BattleGroundInfo> cache;
};

}  // namespace game
