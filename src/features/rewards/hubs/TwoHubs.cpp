// What the two hubs do not share: their entries, their requests and their dots.
#include "app/time/TimeMgr.h"
#include "features/activities/model/ActivityModel.h"
#include "features/rewards/hubs/RewardHub.h"
#include "features/rewards/model/RewardTimes.h"
#include "features/rewards/model/WelfareDots.h"
#include "player/LogicUser.h"

namespace game {
namespace {

constexpr TextId kRevenueHubTitle{2163};
constexpr TextId kWealHubTitle{2230};

/// The ids of the rows of "revenueReward".
namespace revenue {
enum Entry {
  OncePay = 1,
  TotalPay,
  TotalSpend,
  GrowPlan,
  Turntable,
  WelfareCard,
  PayRank = 8,
  ConsumeRank,
  WishPool,
  Beta,
  ScoreRanking,
  StarRanking,
  GuildRanking,
  OpeningSkills = 16,
  PayRebate
};
}  // namespace revenue

constexpr int kAllClaimed = 1;  // the `status` of a feature that has nothing left to give

bool IsZoneYoungerThan(const char* daysSetting, int moreDays, int extraSeconds = 0) {
  return IsInOpeningDays(GetModel<UserModel>().open_server_day,
                         DBConfig::GetInt(daysSetting) + moreDays, ServerNow(), extraSeconds);
}

}  // namespace

// --- The revenue hub

void SceneRevenueRewardEntry::OnInitDone() {
  const auto table = RevenueRewardInfoList::GetAllList();
  Build(kRevenueHubTitle, {table.begin(), table.end()});
  server.On(Msg::Resgetactivityhints_Pb, [this](auto& hints) { TakeHints(hints); });
  On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::Reqgetactivityhints_Pb); });
}

/// The pages ask for the same states. Only the answers to the hub's own requests count, or a page
/// would be opened again by its own answer.
void SceneRevenueRewardEntry::OnShowDone() {
  server.Ask(Msg::Reqlvreturngold_Pb, [this](const Reslvreturngold_Pb& plan) {
    if (plan.status() != kAllClaimed) AddEntry(revenue::GrowPlan);
    CountReply();
  });
  server.Ask(Msg::Reqgetactivityhints_Pb, [this] { CountReply(); });
}

bool SceneRevenueRewardEntry::IsFixedOpen(const RewardInfo& row) const {
  switch (row.id) {
    case revenue::WelfareCard:
      return ClientConfig::GetInt("WelfareBagOpen") == 1;
    case revenue::PayRank:
      return true;
    case revenue::ScoreRanking:
      return IsZoneYoungerThan("activity_corps_score_day", row.moreTime + 1);
    case revenue::StarRanking:
      return IsZoneYoungerThan("activity_star_num_day", row.moreTime + 1);
    case revenue::GuildRanking:
      return IsZoneYoungerThan("activity_union_lv_day", row.moreTime + 1);
    case revenue::OpeningSkills:
      return IsZoneYoungerThan("skills_open_days", 0, 1);
    default:
      return false;
  }
}

void SceneRevenueRewardEntry::RemoveNewMark(int id) {
  GetModel<ActivityModel>().RemoveNewRevenue(id);
}

void SceneRevenueRewardEntry::TakeHints(const Resgetactivityhints_Pb& hints) {
  using namespace revenue;
  SetDots({{OncePay, hintOncePay, hints.one_pay() == 1},
           {TotalPay, hintTotalPay, hints.count_pay() == 1},
           {TotalSpend, hintTotalSpend, hints.count_use() == 1},
           {GrowPlan, hintGrowPlan, hints.lv_return() == 1},
           {Turntable, hintTurntable, hints.count_get_item() == 1},
           {WelfareCard, hintWelfareCard, hints.privilege() == 1},
           {PayRank, hintPayRank},
           {ConsumeRank, hintConsumeRank},
           {WishPool, hintWishPool, hints.wishing_well() == 1},
           {Beta, hintBeta, hints.ts() == 1},
           {ScoreRanking, hintCorpsScoreReward, hints.corps_score() == 1},
           {StarRanking, hintStarLvReward, hints.star_ranking() == 1},
           {GuildRanking, hintUnionLvReward, hints.union_lv() == 1},
           {PayRebate, hintPayRebate, hints.sale_pay() == 1}},
          GetModel<ActivityModel>().NewRevenueList);
  if (GetModel<UserModel>().Is_ts || hints.ts() == 1) AddEntry(Beta);
}

void SceneRevenueRewardEntry::CountReply() {
  if (++count < 2) return;
  count = 0;
  CompleteCycle();
}

// --- The welfare hub

void SceneWealRewardEntry::OnInitDone() {
  const auto table = WealRewardInfoList::GetAllList();
  Build(kWealHubTitle, {table.begin(), table.end()});
  server.On(Msg::Resgetwonderfulactivityhints_Pb, [this](auto& hints) { TakeHints(hints); });
}

void SceneWealRewardEntry::OnShowDone() {
  server.Ask(Msg::Reqgetgolv, [this](const Resgetgolv_Pb& levels) {
    if (levels.status() != kAllClaimed) AddEntry(weal::Upgrade);
    CountReply();
  });
  server.Ask(Msg::Reqopenreward_Pb, [this](const Resopenreward_Pb& days) {
    if (days.status() != kAllClaimed) AddEntry(weal::NewServer);
    CountReply();
  });
  server.Ask(Msg::Reqgetwonderfulactivityhints_Pb, [this] { CountReply(); });
}

bool SceneWealRewardEntry::IsFixedOpen(const RewardInfo& row) const {
  if (row.id == weal::GroupSkills) return IsZoneYoungerThan("skills_open_days", row.moreTime);
  return row.id == weal::FirstKill || row.id == weal::DayAction;
}

void SceneWealRewardEntry::RemoveNewMark(int id) { GetModel<ActivityModel>().RemoveNewWeal(id); }

void SceneWealRewardEntry::TakeHints(const Resgetwonderfulactivityhints_Pb& hints) {
  std::vector<EntryDot> told;
  for (const auto& [entry, hint, waits] : WelfareDots(hints)) {
    told.push_back({entry, hint, waits, entry != weal::DayAction});
  }
  SetDots(std::move(told), GetModel<ActivityModel>().NewWealList);
}

void SceneWealRewardEntry::CountReply() {
  if (++count < 3) return;
  CompleteCycle();
  guideFirstKill.Bind(EntryObject(weal::FirstKill));
}

}  // namespace game
