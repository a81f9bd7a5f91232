#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A divine weapon, which one general at a time can wear.
struct WeaponInfoProp {
  static constexpr TableSpec spec{.name = "weapon_info", .key = "id"};
  int id = 0;
  std::string name;
  std::string pic, model;  // its icon and its large picture, in "ImgDivineTroops/"
  std::string desc;
  std::string skill;        // its two skills
  std::string exclusively;  // "skill:general|...": what only certain wearers gain
  std::string cultivate;    // the first step of each thing that can be cultivated
  std::string skill_point;  // "level:points|..."
  std::string activate_need;
  std::vector<int> activate_skill_lv;  // the level from which each skill can be learned
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("model", model);
    row("desc", desc);
    row("skill", skill);
    row("exclusively", exclusively);
    row("cultivate", cultivate);
    row("skill_point", skill_point);
    row("activate_need", activate_need);
    row("activate_skill_lv", activate_skill_lv);
  }
};

struct WeaponInfoPropInfoList {
  static std::optional<WeaponInfoProp> GetInfo(int id) { return Find<WeaponInfoProp>(id); }
  static std::vector<WeaponInfoProp> GetList() { return All<WeaponInfoProp>(); }
};

}  // namespace game
