#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A city on the map of the state war.
// TODO(state_war): its other columns, and the table.
struct CityInfo {
  static constexpr TableSpec spec{
      .name = "city_list", .key = "id", .cacheAll = true, .bundle = CountryDB};
  int id = 0;
  std::string name;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
  }
};

}  // namespace game
