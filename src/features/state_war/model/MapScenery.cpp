/*
 * Works out scale, limits and facing for the war map's picture, and reads the soldiers' roads from
 * their table. Places are measured from the centre of the screen to the centre of the map.
 */
#include "features/state_war/model/MapScenery.h"

#include "app/Toolkit.h"

namespace game {
namespace {

constexpr Vector2 kDesignScreen{1136, 640};

// A map 2000 long on a screen of 1136 may shift by 432 either way, so a wanted 500 becomes 432.
float ClampAxis(float wanted, float length, float screen) {
  if (wanted + length / 2 < screen / 2) return (screen - length) / 2;
  if (wanted - length / 2 > -screen / 2) return (length - screen) / 2;
  return wanted;
}

}  // namespace

float WholeMapScale(Vector2 size) {
  // The larger ratio covers both axes: 2272 by 1600 gives 0.5 and 0.4, and 0.5 is taken.
  return std::max(kDesignScreen.x / size.x, kDesignScreen.y / size.y);
}

Vector2 ClampMap(Vector2 wanted, Vector2 size) {
  return {ClampAxis(wanted.x, size.x, kDesignScreen.x),
          ClampAxis(wanted.y, size.y, kDesignScreen.y)};
}

float MarchAngle(Vector2 from, Vector2 to) {
  const auto orOne = [](float way) { return way == 0 ? 1 : way; };
  return 90 - glm::degrees(std::atan2(orOne(to.y - from.y), orOne(to.x - from.x)));
}

void Statewar_MapModel::Parse(Columns& row) {
  std::vector<std::string> points;
  row("id", id);
  row("scale", scale);
  row("start_time", start_time);
  row("speed", speed);
  row("anim", anim);
  row("style", style);
  row("remain", remain);
  row("road", points);
  for (const std::string& text : points) {
    const TextParts point(text, ',');
    road.emplace_back(point.Float(0), point.Float(1));
  }
  // `StartRun` reads the first point without a check, so a road needs at least one.
  if (road.empty()) row.Spoil("road", "is empty");
}

std::map<int, Statewar_MapModel> Statewar_MapModel::GetallDic() {
  std::map<int, Statewar_MapModel> roads;
  for (const Statewar_MapModel& row : All<Statewar_MapModel>()) {
    if (!roads.emplace(row.id, row).second) Log::Error(Format("存在相同ID的对象{0}", row.id));
  }
  return roads;
}

}  // namespace game
