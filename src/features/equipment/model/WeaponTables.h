#pragma once
#include "cards/model/equipment/WeaponInfoProp.h"

namespace game {

/// One level of one of the four positions of a divine weapon.
struct WeaponCultivateProp {
  static constexpr TableSpec spec{.name = "weapon_cultivate", .key = "id"};
  int id = 0;
  std::string name, desc, pic;
  int quality = 0;
  int next_id = 0;  // 0 = the highest level
  std::string next_need;
  std::string add;  // "attribute:value"
  std::string add_score, all_score;
  int lv = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("quality", quality);
    row("next_id", next_id);
    row("next_need", next_need);
    row("add", add);
    row("add_score", add_score);
    row("all_score", all_score);
    row("lv", lv);
  }
};

/// The first-strike value of some weapons at a total level.
struct WeaponPriorityInfo {
  static constexpr TableSpec spec{.name = "weapon_priority_lv", .key = "id"};
  int id = 0;
  int lv = 0;
  std::vector<int> w_id;
  int priority_value = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("lv", lv);
    row("w_id", w_id);
    row("priority_value", priority_value);
  }
};

struct WeaponPriorityInfoList {
  static std::optional<WeaponPriorityInfo> GetInfo(int lv, int weapon) {
    for (const auto& row : Where(&WeaponPriorityInfo::lv, lv)) {
      if (std::ranges::count(row.w_id, weapon) > 0) return row;
    }
    return std::nullopt;
  }
};

/// What a weapon needs for one more quenched property.
struct WeaponQuenchingLvInfo {
  static constexpr TableSpec spec{.name = "weapon_quenching_lv", .key = "lv"};
  int lv = 0;
  int need_lv = 0, need_exp = 0;

  void Parse(Columns& row) {
    row("lv", lv);
    row("need_lv", need_lv);
    row("need_exp", need_exp);
  }
};

/// A property that quenching brings and washing rolls anew.
struct WeaponWashInfo {
  static constexpr TableSpec spec{.name = "weapon_wash_info", .key = "id"};
  int id = 0;
  std::string desc;
  int effect_id = 0;
  int value_type = 0;  // 1 = a plain number, else a percentage
  int min_value = 0, max_value = 0;
  int q_lv = 0;
  std::string weapon_id, prob;

  void Parse(Columns& row) {
    row("id", id);
    row("desc", desc);
    row("effect_id", effect_id);
    row("value_type", value_type);
    row("min_value", min_value);
    row("max_value", max_value);
    row("q_lv", q_lv);
    row("weapon_id", weapon_id);
    row("prob", prob);
  }
};

}  // namespace game
