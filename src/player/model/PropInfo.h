#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What using an item from the bag does; any other number simply asks the server.
enum class PropFunc { DayReward = 5, ChoiceBox = 6, Quenching = 8 };

/// An item of the bag: props, chests, skin chips and their like.
struct PropInfo {
  static constexpr TableSpec spec{.name = "prop_list", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name, desc, pic;
  ItemType item_type{};
  int quality = 0;
  PropFunc func{};
  std::string effect;  // what `func` works with: the offers of a choice box, the skin of a chip
  int e_time_type = 0;
  std::string e_time, p_time;
  int p_time_type = 0;
  int over_max = 0;    // above 1 one chooses how many to use
  int sell_price = 0;  // coins for one; below 1 it is not for sale
  bool is_use = false;
  int rare = 0;
  Items needs;      // used up with each one, as the key of a chest
  int need_lv = 0;  // of the player, to use or sell it
  std::string get_go;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("item_type", item_type);
    row("quality", quality);
    row("func", func);
    row("effect", effect);
    row("e_time_type", e_time_type);
    row("e_time", e_time);
    row("p_time", p_time);
    row("p_time_type", p_time_type);
    row("over_max", over_max);
    row("sell_price", sell_price);
    row("is_use", is_use);
    row("rare", rare);
    row("need", needs);
    row.Optional("need_lv", need_lv);
    row("get_go", get_go);
  }
};

/// Items that features ask for by name.
struct PropDef {
  static constexpr int PropId_Action_60 = 409;
  static constexpr int PropId_Swept = 402;
  static constexpr int PropId_SportAttack = 403;
  static constexpr int PropId_GoddessTear = 51001;
};

/// A gem that generals wear.
struct StoneInfo {
  static constexpr TableSpec spec{.name = "general_stone", .key = "id"};
  static constexpr int kOwnStone = 2;
  int id = 0;
  std::string name, desc;
  int lv = 0;
  std::string pic;
  int quality = 0;
  int type = 0;  // `kOwnStone`: it fits only the general `g_id`
  int g_id = 0;
  int effect = 0;     // the attribute that it raises
  std::string value;  // by how much
  int affix = 0;
  int rune_add = 0;
  int score = 0;
  int sell_price = 0;  // coins for one; below 1 it is not for sale
  int next_id = 0;     // the stone it is composed into; 0 = it is the highest
  int next_need_coin = 0;
  int over_max = 0;  // above 1 one chooses how many to sell

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("lv", lv);
    row("pic", pic);
    row("quality", quality);
    row("type", type);
    row("g_id", g_id);
    row("effect", effect);
    row("value", value);
    row("affix", affix);
    row("rune_add", rune_add);
    row("score", score);
    row("sell_price", sell_price);
    row("next_id", next_id);
    row("next_need_coin", next_need_coin);
    row("over_max", over_max);
  }
};

}  // namespace game
