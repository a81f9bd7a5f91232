#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A page of the call board for players of certain levels.
struct PopupInfo {
  static constexpr TableSpec spec{.name = "popups", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name;
  int min_lv = 0, max_lv = 0;  // both included
  std::string pic, go_show;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("min_lv", min_lv);
    row("max_lv", max_lv);
    row("pic", pic);
    row("go_show", go_show);
  }
};

/// The pages for a level.
inline std::vector<const PopupInfo*> GetPopupInfoByLv(int lv) {
  auto pages = All<PopupInfo>();
  std::erase_if(pages,
                [lv](const PopupInfo* page) { return lv < page->min_lv || lv > page->max_lv; });
  return pages;
}

}  // namespace game
