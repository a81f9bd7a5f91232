#pragma once
#include "app/tables/Tables.h"

namespace game {

/// What a VIP level grants. Shares are percent, and work from 1 on.
struct Vipinfo {
  static constexpr TableSpec spec{.name = "vip_info", .key = "lv"};
  int lv = 0;
  std::string name;
  std::string desc;  // what the player reads about it
  std::string pic;
  int need_money = 0;  // VIP experience that it takes in all
  // Its two packs, of which one can be bought each day
  int vip_shop_prop_id = 0, vip_shop_supreme_prop_id = 0;
  int fast_war = 0;
  int card_merge_coin_use = 0;  // percent off composing cards
  int get_f_value = 0, day_max_f_value = 0;
  int common_free_interval = 0, common_use = 0;  // percent off waiting and price of card bags
  int day_senior_num = 0, day_senior_action = 0, senior_get_score = 0;
  int free_interval = 0, use = 0;  // the same for card bags of class 2
  int skill_point_max_value = 0;   // more skill points
  int buy_card_auto_decompose = 0;
  int free_sport_num = 0;  // arena fights each day
  std::string battle_get_add;
  int boss_inspire_add = 0, boss_atk_num = 0;
  float carry_get_add = 0;
  bool carry_country_add = false;
  bool union_water = false;      // waters the guild's money tree at one touch
  int union_donate_num_add = 0;  // more donations to the guild
  int treasure_reset_buy = 0, general_pve_reset_buy = 0;

  void Parse(Columns& row) {
    row("lv", lv);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("need_money", need_money);
    row("vip_shop_prop_id", vip_shop_prop_id);
    row("vip_shop_supreme_prop_id", vip_shop_supreme_prop_id);
    row("fast_war", fast_war);
    row("card_merge_coin_use", card_merge_coin_use);
    row("get_f_value", get_f_value);
    row("day_max_f_value", day_max_f_value);
    row("common_free_interval", common_free_interval);
    row("common_use", common_use);
    row("day_senior_num", day_senior_num);
    row("day_senior_action", day_senior_action);
    row("senior_get_score", senior_get_score);
    row("free_interval", free_interval);
    row("use", use);
    row("skill_point_max_value", skill_point_max_value);
    row("buy_card_auto_decompose", buy_card_auto_decompose);
    row("free_sport_num", free_sport_num);
    row("battle_get_add", battle_get_add);
    row("boss_inspire_add", boss_inspire_add);
    row("boss_atk_num", boss_atk_num);
    row("carry_get_add", carry_get_add);
    row("carry_country_add", carry_country_add);
    row("union_water", union_water);
    row("union_donate_num_add", union_donate_num_add);
    row("treasure_reset_buy", treasure_reset_buy);
    row("general_pve_reset_buy", general_pve_reset_buy);
  }
};

/// Finds VIP levels. The table has them in order, from 0 on and without gaps.
struct VipInfoList {
  static std::optional<Vipinfo> GetVipInfoById(int level) { return Find<Vipinfo>(level); }
  static std::vector<Vipinfo> GetVipList() { return All<Vipinfo>(); }
  static int GetVipMax();
  static int GetVipMin();  // 10000 without any level
  /// The sum of what the levels below this one need.
  static int GetVipOnceMoney(int level);
};

}  // namespace game
