#include "features/rewards/rankings/RankingDialogs.h"

#include "app/text/ListTexts.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId kBracketsAreMailed{2238};
constexpr TextId kPlayerColumn{2239};
constexpr TextId kGuildColumn{2241};
constexpr TextId kGuildExpColumn{2242};

}  // namespace

void PanelScoreTopRanking::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelScoreTopRanking::OnSetArgs(const Args& args) {
  const OpeningRanking* ranking = OpeningRanking::Of(args.Int(0));
  if (!ranking) return;

  const bool isGuilds = ranking->kind == OpeningRanking::GuildLevel;
  nameColumn->SetText(Text(isGuilds ? kGuildColumn : kPlayerColumn));
  levelColumn->GetObject().SetActive(isGuilds);
  valueColumn->SetText(Text(isGuilds ? kGuildExpColumn : ranking->valueName));
  rankCaption->SetText(Text(isGuilds ? kOwnGuildIs : kOwnRankIs));
  valueCaption->SetText(Text(isGuilds ? kRank : ranking->valueName) + ":");

  if (isGuilds) return server.Ask(Msg::Reqasunionlv_Pb, [this](auto& reply) { ShowGuilds(reply); });
  server.Ask(ranking->kind == OpeningRanking::Stars ? Msg::Reqascorpsscoreten_star_Pb
                                                    : Msg::Reqascorpsscoreten_Pb,
             [this](auto& reply) { ShowPlayers(reply); });
}

void PanelScoreTopRanking::OnDestroyDone() {
  if (onClosePanel) onClosePanel();
}

void PanelScoreTopRanking::ShowPlaces(const auto& entries, auto fill) {
  std::vector sorted(entries.begin(), entries.end());
  std::ranges::stable_sort(sorted, {}, [](const auto& entry) { return entry.rank(); });
  nobody.Show(sorted.empty(), kNobodyIsRanked);
  places.Show(std::move(sorted), fill);
}

void PanelScoreTopRanking::ShowPlayers(const Resascorpsscoreten_Pb& reply) {
  rankLabel->SetText(OwnRankText(reply.user_rank()));
  valueLabel->SetText(reply.user_score());
  ShowPlaces(reply.astop10(), [](PlaceRow& row, const Astop10& player) {
    if (!player.has_name()) Log::Warn("服务器未下排名Name");
    row.ShowPlace(player.rank(), player.name());
    row.face.ShowPlayer(player.head(), player.head_quality());
    row.level->SetText("");
    row.value->SetText(player.value());
  });
}

void PanelScoreTopRanking::ShowGuilds(const Resasunionscore_Pb& reply) {
  rankLabel->SetText(reply.union_in());
  if (reply.union_in().empty()) rankCaption->SetText(Text(kInNoGuild));
  valueLabel->SetText(OwnRankText(reply.union_rank()));
  ShowPlaces(reply.autop3(), [](PlaceRow& row, const Autop3& guild) {
    row.ShowPlace(guild.rank(), guild.name());
    row.face.ShowGuild(guild);
    row.level->SetText(guild.value());
    row.value->SetText(guild.exp());
  });
}

void PanelScoreTopRanking::PlaceRow::ShowPlace(int rank, const std::string& who) {
  mark.Show(rank, ShortNumber(rank, {9999, Suffix199}));
  name->SetText(who);
}

void PanelScoreTopRankReward::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelScoreTopRankReward::OnSetArgs(const Args& args) {
  const OpeningRanking* ranking = OpeningRanking::Of(args.Int(0));
  if (!ranking) return;

  const bool isGuilds = ranking->kind == OpeningRanking::GuildLevel;
  unionTip->SetActive(isGuilds);
  labelTip->SetText(isGuilds ? "" : Text(kBracketsAreMailed));
  const auto rows = ranking->Rewards(RankingRewardInfo::Bracket);
  nothing.Show(rows.empty(), kNoRankRewards);
  brackets.Show(rows, [isGuilds](BracketRow& row, const RankingRewardInfo& band) {
    row.mark.Show(band.First() == band.Last() ? band.First() : 0,
                  Format("{0}{1}-{2}", Text(kRank), band.First(), band.Last()));
    row.first.Show(isGuilds ? band.leader_reward : band.reward);
    row.second.Show(isGuilds ? band.reward : Items());
  });
}

void PanelScoreTopRankReward::OnDestroyDone() {
  if (onClosePanel) onClosePanel();
}

}  // namespace game
