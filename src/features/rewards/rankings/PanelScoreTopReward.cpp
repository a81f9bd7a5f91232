#include "features/rewards/rankings/PanelScoreTopReward.h"

#include "app/text/ListTexts.h"
#include "features/rewards/model/EventValues.h"
#include "features/rewards/model/RewardTimes.h"
#include "login/model/SDKInterface.h"

namespace game {
namespace {

constexpr TextId<2> kValueReaches{33005};

}  // namespace

void PanelScoreTopReward::OnInitDone() {
  const auto openDialog = [this](PanelName dialog) {
    if (ranking) Open(dialog, ranking->kind);
  };
  OnButton("BtnLook", [=] { openDialog(PanelName::PanelScoreTopRanking); });
  OnButton("BtnReward", [=] { openDialog(PanelName::PanelScoreTopRankReward); });
  server.On(Msg::Resascorpsscore_Pb,
            [this](auto& reply) { TakePlayers(OpeningRanking::LineUpScore, reply); });
  server.On(Msg::Resascorpsscore_star_Pb,
            [this](auto& reply) { TakePlayers(OpeningRanking::Stars, reply); });
  server.On(Msg::Resasunionlv_Pb, [this](auto& reply) { TakeGuilds(reply); });
  AskEachDay([this] { OnSetArgs(args()); });
}

void PanelScoreTopReward::OnSetArgs(const Args& args) {
  ranking = OpeningRanking::Of(args.Int(0));
  getRewards.clear();
  if (!ranking) return CountDownTo(0);

  banner->SetSpriteName(ranking->ground);
  title->SetText(Text(ranking->title));
  content->SetText(Text(ranking->content));
  rankContent->SetText(Text(ranking->rankContent));
  const auto closing = AfterOpening(GetModel<UserModel>().open_server_day,
                                    DBConfig::GetInt(ranking->daysSetting) + 1);
  CountDownTo(closing.value_or(0) + -1);

  if (Shows(OpeningRanking::LineUpScore)) server.Send(Msg::Reqascorpsscore_Pb);
  if (Shows(OpeningRanking::GuildLevel)) server.Send(Msg::Reqasunionlv_Pb);
  if (Shows(OpeningRanking::Stars)) server.Send(Msg::Reqascorpsscore_star_Pb);
}

void PanelScoreTopReward::ShowTop(const auto& entries, auto showFace) {
  RankRewards.Show(MAX_RANK, [&](ItemRankScoreTopReward& spot, int index) {
    const auto entry =
        std::ranges::find_if(entries, [&](const auto& one) { return one.rank() == index + 1; });
    if (entry == entries.end()) {
      spot.value->SetText("");
      return spot.face.Hide();
    }
    spot.value->SetText(entry->value());
    spot.name->SetText(entry->name());
    showFace(spot.face, *entry);
  });
}

void PanelScoreTopReward::TakePlayers(OpeningRanking::Kind kind, const Resascorpsscore_Pb& reply) {
  if (!Shows(kind)) return;
  ShowTop(reply.astop3(), [](RankedFace& face, const Astop3& player) {
    face.ShowPlayer(player.head(), player.head_quality());
  });
  standing->SetText(Text(kOwnRankIs) + OwnRankText(reply.user_rank()));
  TakeProgress(reply.use_num(), reply.cur_num());
}

void PanelScoreTopReward::TakeGuilds(const Resasunionscore_Pb& reply) {
  if (!Shows(OpeningRanking::GuildLevel)) return;
  ShowTop(reply.autop3(), [](RankedFace& face, const Autop3& guild) { face.ShowGuild(guild); });
  standing->SetText(Format("{0}:{1}  {2}:{3}", Text(kRank), OwnRankText(reply.union_rank()),
                           Text(kOwnGuildIs),
                           reply.union_in().empty() ? Text(kInNoGuild) : reply.union_in()));
  TakeProgress(reply.use_num(), reply.cur_num());
}

void PanelScoreTopReward::TakeProgress(const std::string& claimed, int value) {
  if (auto listed = ListedNumbers(claimed); !listed.empty()) getRewards = std::move(listed);
  curValue = value;
  ShowTiers();
}

std::vector<ClaimTier> PanelScoreTopReward::Tiers() const {
  std::vector<ClaimTier> tiers;
  for (const RankingRewardInfo& row : ranking->Rewards(RankingRewardInfo::Threshold)) {
    const int need = row.First();
    tiers.push_back({need, Text(kValueReaches, Text(ranking->valueName), need), row.reward,
                     ClaimStateOf(curValue >= need, Lists(getRewards, need)), ""});
  }
  std::ranges::stable_sort(tiers, {}, &ClaimTier::key);
  return tiers;
}

void PanelScoreTopReward::Claim(const ClaimTier& tier) {
  server.Ask(ranking->claim, OnlyId(tier.key), [this, tier](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    if (Shows(OpeningRanking::LineUpScore)) TellChannel(tier.key);
    getRewards.push_back(tier.key);
    CreditAndShow(tier.reward, {ItemType::GeneralSoul});
    if (ranking) ShowTiers();
  });
}

void PanelScoreTopReward::TellChannel(int threshold) const {
  const auto rows = ranking->Rewards(RankingRewardInfo::Threshold);
  const auto row = std::ranges::find(rows, threshold, &RankingRewardInfo::First);
  if (row != rows.end()) SDKInterface::GetInstance().OnActivityCorpsScoreComplete(row->id);
}

}  // namespace game
