#pragma once
#include <array>

#include "world/rules/Lists.h"

namespace game::world {

/// Returns "x,y" of a stage on its chapter's map. The chapter's line names the land that its
/// picture (assets/ImgPve/) shows: `land=shore`, or `land=-shore` for the mirrored one.
inline std::string PlaceOnRoad(const ListLine& chapter, int index, int count) {
  struct Road {
    std::string_view land;
    std::array<std::pair<int, int>, 6> bends;
  };
  constexpr Road kRoads[] = {
      {"valley", {{{-440, -110}, {-270, -160}, {-190, 0}, {-2, -52}, {238, -148}, {400, -10}}}},
      {"plain", {{{-420, -150}, {-290, -20}, {-110, -150}, {50, 0}, {220, -140}, {400, -10}}}},
      {"shore", {{{-440, -100}, {-270, -165}, {-90, -110}, {130, -165}, {190, -20}, {400, -10}}}},
  };
  const std::string land = chapter.Option("land", "valley");
  const bool isMirrored = land.starts_with('-');
  const auto road = std::ranges::find(kRoads, land.substr(isMirrored), &Road::land);
  if (road == std::end(kRoads)) chapter.Fail("no land is named " + land);
  const auto [x, y] = road->bends[index * (road->bends.size() - 1) / std::max(count - 1, 1)];
  return std::to_string(isMirrored ? -x : x) + "," + std::to_string(y);
}

}  // namespace game::world
