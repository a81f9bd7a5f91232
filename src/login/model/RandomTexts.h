#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A part of the names that are offered to new players.
struct NickNameInfo {
  static constexpr TableSpec spec{.name = "nick_name", .cacheAll = true, .bundle = ClientDB};
  enum Type { First = 1, Second = 2 };
  Type type{};
  std::string content;
  void Parse(Columns& row) {
    row("type", type);
    row("content", content);
  }
};

/// A name out of a first and a second part. The table's last row is never part of one.
std::string GetRandomNickName();

/// What is told while the game loads.
struct LoadingTip {
  static constexpr TableSpec spec{.name = "loading_tips", .cacheAll = true, .bundle = ClientDB};
  std::string text;
  void Parse(Columns& row) { text = row.Inner(); }
};

/// Another tip than the one that is shown, as far as there is one.
std::string GetRandomTip(const std::string& shown);

}  // namespace game
