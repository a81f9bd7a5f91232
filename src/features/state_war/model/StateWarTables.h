#pragma once
#include <string>
#include <vector>

#include "app/tables/Tables.h"
#include "app/text/ItemData.h"
#include "features/activities/model/ShopGoodsInfo.h"

// The small tables of the state war.
namespace game {

/// What a city or a post does to a fight.
struct swEffect {
  static constexpr TableSpec spec{.name = "effect", .key = "id", .bundle = CountryDB};

  int id = 0;
  std::string name;
  int value_type = 0, type = 0;

  const char* Sign() const { return type == 1 ? "+" : "-"; }
  const char* Unit() const { return value_type == 2 ? "%" : ""; }

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("value_type", value_type);
    row("type", type);
  }
};

/// A post in a country. A smaller id is a higher post; 0 = no post, and has no row.
struct OfferInfo {
  static constexpr TableSpec spec{.name = "country_offer", .key = "id", .bundle = CountryDB};

  int id = 0;
  std::string name;
  std::string pic;        // its plate
  std::string add_eft;    // "effect:amount"
  std::string need_rank;  // read by the server

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("add_eft", add_eft);
    row("need_rank", need_rank);
  }
};

/// A goal of the day that the server counts.
struct StateWarsTaskInfo {
  static constexpr TableSpec spec{.name = "errand_list", .key = "id", .bundle = CountryDB};

  int id = 0;
  std::string pic, name, desc;
  std::string condition;  // a field of `Resgeterrandinfo_Pb`
  int condition_value = 0;
  Items itemList;

  void Parse(Columns& row) {
    row("id", id);
    row("pic", pic);
    row("name", name);
    row("desc", desc);
    row("condition", condition);
    row("condition_value", condition_value);
    row("reward", itemList);
  }
};

/// How often a VIP level may buy action points and move points a day.
struct StateWarVipInfo {
  static constexpr TableSpec spec{.name = "vip_info", .key = "lv", .bundle = CountryDB};

  int lv = 0, buy_action = 0, buy_move = 0;

  void Parse(Columns& row) {
    row("lv", lv);
    row("buy_action", buy_action);
    row("buy_move", buy_move);
  }
};

/// A stratagem that helps for a day.
struct StateWarProp {
  static constexpr TableSpec spec{.name = "prop_list", .key = "id", .bundle = CountryDB};

  int id = 0;
  std::string name;
  std::string pic;  // among the icons of skills
  std::string desc;
  int type = 0;         // read by the server
  std::string add_eft;  // read by the server

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("desc", desc);
    row("type", type);
    row("add_eft", add_eft);
  }
};

/// What a band of ranks in a medal ranking is paid.
struct StateWarsRewardData {
  static constexpr TableSpec spec{.name = "medal_reward", .key = "id", .bundle = CountryDB};
  enum Type { Overall = 1, Daily };

  int id = 0;
  int starRank = 0, endRank = 0;
  int type = 0;
  Items itemList;

  void Parse(Columns& row) {
    row("id", id);
    row("high", starRank);
    row("low", endRank);
    row("type", type);
    row("info", itemList);
  }
};

/// Goods of the exploit shop.
struct StateWarsFeatShopProp : ShopGoodsInfo {
  static constexpr TableSpec spec{.name = "feat_shop_prop", .key = "id"};
  int need_post = 0;

  void Parse(Columns& row) {
    ShopGoodsInfo::Parse(row);
    row("need_post", need_post);
  }
};

}  // namespace game
