#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A title that one of the ladder's best players carries.
struct BestKingTitleInfo {
  static constexpr TableSpec spec{.name = "mult_sports_title", .key = "id"};
  int id = 0;
  std::string name, pic;
  int lv = 0, min_rank = 0, max_rank = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("lv", lv);
    row("min_rank", min_rank);
    row("max_rank", max_rank);
  }
  std::string EmblemPath() const { return "ImgBestKing/" + pic; }
};

}  // namespace game
