#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A line-up that is recommended to newcomers.
struct GuideTeamInfo {
  static constexpr TableSpec spec{.name = "guide_team", .key = "id", .bundle = ClientDB};
  int id = 0;
  std::string name, des;
  std::vector<int> gids;  // in the order of the spots
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("des", des);
    row("gids", gids);
  }
};

}  // namespace game
