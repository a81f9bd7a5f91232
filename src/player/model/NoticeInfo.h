#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A pattern for what the system says in the chat.
struct NoticeInfo {
  static constexpr TableSpec spec{.name = "tips", .key = "id", .cacheAll = true};
  int id = 0;
  std::string content;
  void Parse(Columns& row) {
    row("id", id);
    row("desc", content);
  }
};

}  // namespace game
