#pragma once
#include "app/tables/Tables.h"

namespace game {

/// An entry of one of the two reward hubs. Ids count from 1 in the order of the table.
struct RewardInfo {
  static constexpr int kFixedFeature = -1;

  int id = 0;
  std::string name, icon;
  int type = 0;
  std::string btnDes;
  int moreTime = 0;                // days that a fixed feature stays open longer
  std::string go_show;             // the link that opens its page
  int activityid = kFixedFeature;  // else the `ActivityId` of the event that brings it
  int sort = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row.Optional("icon", icon);
    row.Optional("type", type);
    row.Optional("btnDes", btnDes);
    row.Optional("moreTime", moreTime);
    row.Optional("go_show", go_show);
    row.Optional("activityid", activityid);
    row("sort", sort);
  }
};

/// The hub of what paying and spending earn.
struct RevenueRewardInfoList {
  struct Row : RewardInfo {
    static constexpr TableSpec spec{
        .name = "revenueReward", .key = "id", .cacheAll = true, .bundle = ClientDB};
  };
  static std::vector<const Row*> GetAllList() { return All<Row>(); }
  static const RewardInfo* GetRewardInfo(int id) { return Find<Row>(id); }
};

/// The hub of what is free.
struct WealRewardInfoList {
  struct Row : RewardInfo {
    static constexpr TableSpec spec{
        .name = "wealReward", .key = "id", .cacheAll = true, .bundle = ClientDB};
  };
  static std::vector<const Row*> GetAllList() { return All<Row>(); }
  static const RewardInfo* GetUnlockInfo(int id) { return Find<Row>(id); }
};

}  // namespace game
