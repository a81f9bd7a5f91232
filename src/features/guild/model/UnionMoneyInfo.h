#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A red gift that a member buys with real money for the whole guild.
struct UnionMoneyInfo {
  static constexpr TableSpec spec{.name = "union_money_list", .key = "id"};
  int id = 0;
  std::string name, desc;
  int type = 0, num = 0, money = 0;
  float price = 0;
  int gold_num = 0;
  Items reward;  // what the buyer himself gets
  std::string product_id, bundle_id, remark;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("type", type);
    row("num", num);
    row("money", money);
    row("price", price);
    row("gold_num", gold_num);
    row("reward", reward);
    row("product_id", product_id);
    row("bundle_id", bundle_id);
    row("remark", remark);
  }
};

}  // namespace game
