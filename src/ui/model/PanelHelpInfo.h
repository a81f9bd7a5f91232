#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A topic of the help book.
struct PanelHelpInfo {
  static constexpr TableSpec spec{.name = "help", .key = "id", .bundle = ClientDB};
  int id = 0;
  std::string name;
  std::string prefabName;  // the skin of its page, below "Game/Help"
  int sort = 0;            // its place in the book
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("prefabName", prefabName);
    row("sort", sort);
  }
};

}  // namespace game
