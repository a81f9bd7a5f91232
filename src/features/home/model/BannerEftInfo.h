#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A bonus that holds once the player's banner cards together are strong enough.
struct BannerEftInfo {
  static constexpr TableSpec spec{.name = "banner_eft", .key = "id"};
  int id = 0;
  std::string name, pic;
  int need_score = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("need_score", need_score);
  }
};

}  // namespace game
