#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "app/tables/Tables.h"

namespace game {

/// A city on the map of the state war, as it was before the war. Who holds it now is in `WarMap`.
struct CityInfo {
  static constexpr TableSpec spec{
      .name = "city_list", .key = "id", .cacheAll = true, .bundle = CountryDB};
  enum Type { Capital = 1, City, Town };

  int id = 0;
  std::string name;
  int city_type = 0;
  int country = 0;
  int max_hp = 0;
  int add_hp = 0;           // what the server repairs each day
  std::vector<int> around;  // its neighbours, in the order in which routes try them
  int bg = 0;               // the place of its battles
  std::string war_eft;      // "effect:value|..."

  bool Borders(int city) const { return std::ranges::count(around, city) > 0; }
  bool IsCapitalOf(int whose) const { return city_type == Capital && country == whose; }
  /// Returns hit points as a share of the whole.
  float ShareOf(int hp) const { return max_hp > 0 ? float(hp) / float(max_hp) : 0; }

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("city_type", city_type);
    row("country", country);
    row("max_hp", max_hp);
    row("add_hp", add_hp);
    row("around", around);
    row("bg", bg);
    row("war_eft", war_eft);
  }
};

}  // namespace game
