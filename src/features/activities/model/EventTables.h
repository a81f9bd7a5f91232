#pragma once
#include "app/tables/Tables.h"

namespace game {

/// One level of the carnival's track.
struct CarnivalInfo {
  static constexpr TableSpec spec{.name = "activity_carnival_info", .key = "lv"};
  int lv = 0;
  int need_exp = 0;  // from the level below
  Items reward, advance_reward;
  void Parse(Columns& row) {
    row("lv", lv);
    row("need_exp", need_exp);
    row("reward", reward);
    row("advance_reward", advance_reward);
  }
};

struct CarnivalInfoList {
  static std::optional<CarnivalInfo> GetCarnivalInfoBylv(int lv) { return Find<CarnivalInfo>(lv); }
  static std::vector<CarnivalInfo> GetCarnivalInfoList() { return All<CarnivalInfo>(); }
};

/// What so many likes or invitations on the social network earn.
struct SocialReward {
  int num = 0;
  Items rewardList;
};

struct FaceBookInviteRewardInfo : SocialReward {
  static constexpr TableSpec spec{.name = "facebook_invite_rewards", .key = "invite_num"};
  void Parse(Columns& row) {
    row("invite_num", num);
    row("reward", rewardList);
  }
};

struct FaceBookLikeRewardInfo : SocialReward {
  static constexpr TableSpec spec{.name = "facebook_liked_rewards", .key = "liked_num"};
  void Parse(Columns& row) {
    row("liked_num", num);
    row("reward", rewardList);
  }
};

/// Returns what a day of a VIP inheritance gives. The last day gets what the division leaves.
inline Items InheritedOnDay(int day, int vipExp, int days) {
  if (days < 1) return {};
  const int share = vipExp / days, amount = day < days ? share : vipExp - share * (days - 1);
  return {{ItemType::VipExp, 1, amount}, {ItemType::Gold, 1, amount}};
}

}  // namespace game
