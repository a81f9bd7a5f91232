#pragma once

#include "app/tables/Tables.h"

namespace game {

/// A kind of condition that a guild sets for those who want to join.
struct UnionCheckTypeInfo {
  static constexpr TableSpec spec{.name = "union_check_type", .key = "id"};
  static constexpr int kLeastPower = 2;  // the kind that has an amount; it stands second
  int id = 0;
  std::string name;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
  }
};

}  // namespace game
