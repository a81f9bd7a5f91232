#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A companion who joins the player's battles with a skill of her own.
struct GoddessInfo {
  static constexpr TableSpec spec{.name = "goddess_list", .key = "id"};
  int id = 0;
  std::string name, desc;
  int max_lv = 0, init_star = 0, max_star = 0;
  Items get_need;  // what wins her
  std::string pic;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("max_lv", max_lv);
    row("init_star", init_star);
    row("max_star", max_star);
    row("get_need", get_need);
    row("pic", pic);
  }

  std::string HeadPath() const { return "ImgGoddess/head_" + pic; }
};

/// What a goddess does in battle with so many stars.
struct GoddessStarInfo {
  static constexpr TableSpec spec{.name = "goddess_star", .keys = {"id", "star"}};
  int id = 0, star = 0;
  Items need;                   // to rise to this star
  std::vector<int> rand_skill;  // each entry gives so many balls to one general
  std::vector<int> show_skill;  // her skill and its level
  int series = 0;               // balls that come with each new one while she stays
  std::string buff;             // the skill in words
  float keep_time = 0;          // seconds that she stays
  void Parse(Columns& row) {
    row("id", id);
    row("star", star);
    row("need", need);
    row.Optional("rand_skill", rand_skill);
    row("show_skill", show_skill);
    row("series", series);
    row("buff", buff);
    row("keep_time", keep_time);
    if (show_skill.size() != 2) row.Spoil("show_skill", "is not a skill and a level");
  }
};

}  // namespace game
