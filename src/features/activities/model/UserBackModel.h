#pragma once
#include <map>
#include <set>

#include "app/session/BaseModel.h"
#include "app/tables/Tables.h"
#include "net/Messages.h"

namespace game {

/// What a returning player gets for the n-th day on which he logs in.
struct BackLoginInfo {
  static constexpr TableSpec spec{.name = "back_login", .key = "id"};
  int id = 0;
  Items reward;
  void Parse(Columns& row) {
    row("id", id);
    row("reward", reward);
  }
};

/// What he gets for so much gold bought since his return.
struct BackPayInfo {
  static constexpr TableSpec spec{.name = "back_pay", .key = "num"};
  int num = 0;
  Items reward;
  void Parse(Columns& row) {
    row("num", num);
    row("reward", reward);
  }
};

/// What he can buy for less gold than others.
struct BackShopInfo {
  static constexpr TableSpec spec{.name = "back_shop", .key = "id"};
  int id = 0;
  ItemData item;
  int sell_type = 0;
  int sell_num = 0;  // how often
  int price = 0;
  int m7b_price = 0;  // before the discount; 0 = no discount
  int show_sort = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("item_id", item.id);
    row("item_num", item.num);
    row("item_type", item.type);
    row("sell_type", sell_type);
    row("sell_num", sell_num);
    row.Optional("price", price);
    row.Optional("m7b_price", m7b_price);
    row("show_sort", show_sort);
  }
};

/// The week in which a player who was away for long is welcomed back.
class UserBackModel final : public BaseModel {
 public:
  bool is_back = false;
  int login_num = 0;     // days on which he has logged in since
  int userBackTime = 0;  // Unix seconds
  int pay_gold = 0;
  std::set<int> get_login_reward, get_pay_reward;  // the claimed days and amounts
  std::map<int, int> backShopBuyNum;               // purchases by the goods' id

  Event<> UpdateUserBackModel;  // the whole state has come
  Event<> UpdateBackLoginReward, UpdateBuyBackProp, UpdateBackPayReward;

  void UpdateUserBackModelInfo(const Resgetuserback_Pb& reply);
};

}  // namespace game
