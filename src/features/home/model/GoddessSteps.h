#pragma once
#include "app/tables/Tables.h"

// What raising a goddess costs and brings. Each `need` is the price of rising to its row.
namespace game {

/// An attribute that a goddess adds to all generals.
struct GoddessEffect {
  static constexpr int kPriority = 0;
  int id = 0;  // in the table of effects, or `kPriority`
  int value = 0;
};

struct GoddessLvlInfo {
  static constexpr TableSpec spec{.name = "goddess_lv", .keys = {"id", "lv"}};
  int id = 0, lv = 0;
  Items need;
  std::string eft;
  int priority = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("lv", lv);
    row("need", need);
    row("eft", eft);
    row("priority", priority);
  }

  /// Returns those of `eft`, then the priority value if there is any.
  std::vector<GoddessEffect> Effects() const;
};

/// A support level.
struct GoddessSubLvInfo : GoddessLvlInfo {
  static constexpr TableSpec spec{.name = "goddess_sup_lv", .keys = {"id", "lv"}};
  int need_star = 0, need_lv = 0;
  void Parse(Columns& row) {
    GoddessLvlInfo::Parse(row);
    row("need_star", need_star);
    row("need_lv", need_lv);
  }
};

/// A level of the support's enhancement; the same for all goddesses.
struct GoddessSupInfo {
  static constexpr TableSpec spec{.name = "goddess_sup_enhanced", .key = "lv"};
  int lv = 0;
  Items need;
  int add_value = 0;  // ten-thousandths
  int need_star = 0;
  int need_lv = 0;  // a support level
  void Parse(Columns& row) {
    row("lv", lv);
    row("need", need);
    row("add_value", add_value);
    row("need_star", need_star);
    row("need_lv", need_lv);
  }
};

}  // namespace game
