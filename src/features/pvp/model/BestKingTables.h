#pragma once
#include "app/Toolkit.h"
#include "features/activities/model/ShopGoodsInfo.h"

namespace game {

/// A tier of the ladder. The one above has the next id.
struct BestKingLvInfo {
  static constexpr TableSpec spec{.name = "mult_sports_lv", .key = "id"};

  int id = 0;
  std::string name, pic;
  std::string pic2;         // the title beside its emblem
  std::string need_credit;  // its first field is the credit that leads here
  int have_up = 0, up_keep_time = 0, up_lose_credit = 0, have_npc = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("pic2", pic2);
    row("need_credit", need_credit);
    row("have_up", have_up);
    row("up_keep_time", up_keep_time);
    row("up_lose_credit", up_lose_credit);
    row("have_npc", have_npc);
  }
  std::string EmblemPath() const { return "ImgBestKing/" + pic; }
};

/// Goods of the honor shop.
struct BestKingMallPropInfo : ShopGoodsInfo {
  static constexpr TableSpec spec{.name = "sports_shop_prop", .key = "id"};
  int need = 0;  // the lowest tier that may buy
  int money_type = 0, show_sort = 0;

  void Parse(Columns& row) {
    ShopGoodsInfo::Parse(row);
    row("need", need);
    row("money_type", money_type);
    row("show_sort", show_sort);
  }
};

/// What a band of ranks within a tier is given each day.
struct BestKingRewardInfo {
  static constexpr TableSpec spec{.name = "mult_sports_reward"};

  int id = 0;                      // the tier
  int min_rank = 0, max_rank = 0;  // the worst and the best rank: `min_rank` is the larger number
  std::string reward;
  int show_type = 0;  // 1 = the band is named

  void Parse(Columns& row) {
    row("id", id);
    row("min_rank", min_rank);
    row("max_rank", max_rank);
    row("reward", reward);
    row("show_type", show_type);
  }
};

struct BestKingRewardList {
  /// The highest tier first, and in each the best band.
  static std::vector<BestKingRewardInfo> GetRewardList();
  /// If bands overlap, the last one counts.
  static Items RewardOf(int tier, int rank);
};

/// One of the three ways to pay homage to the ladder's best.
struct BestKingWorshipInfo {
  static constexpr TableSpec spec{.name = "mult_sports_worship_reward", .key = "id"};

  int id = 0;
  std::string need;  // "0", or one item
  Items reward;

  void Parse(Columns& row) {
    row("id", id);
    row("need", need);
    row("reward", reward);
  }
};

}  // namespace game
