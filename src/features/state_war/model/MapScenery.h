#pragma once
#include <map>
#include <vector>

#include "app/tables/Tables.h"
#include "engine/base/Vectors.h"

// The geometry of the war map's picture, and the soldiers who walk on it.
namespace game {

/// Returns the scale at which a map of this size just covers the screen.
float WholeMapScale(Vector2 size);
/// Returns the place nearest to `wanted` at which a map of this size leaves no edge in sight.
Vector2 ClampMap(Vector2 wanted, Vector2 size);
/// Returns the degrees about the vertical axis by which a soldier faces from one point to another.
float MarchAngle(Vector2 from, Vector2 to);

/// A soldier's road.
struct Statewar_MapModel {
  static constexpr TableSpec spec{.name = "statewar_mapmodel", .bundle = ClientDB, .rows = "row"};
  /// What he does at its end.
  enum Style { Leaves = 1, TurnsBack, StartsOver };

  int id = 0;
  int scale = 1;
  int start_time = 0;  // seconds before he first shows
  float speed = 0;     // seconds from one point to the next
  int anim = 0;        // 1 runs, any other stands
  int style = Leaves;
  float remain = 0;  // seconds that he is hidden before each pass
  std::vector<Vector2> road;

  void Parse(Columns& row);
  /// If two rows have one id, the first counts.
  static std::map<int, Statewar_MapModel> GetallDic();
};

}  // namespace game
