#include "features/rewards/rankings/OpeningRanking.h"

#include "app/text/ListTexts.h"
#include "engine/text/Utf8.h"

namespace game {
namespace {

constexpr TextId kLineUpScore{2136};
constexpr TextId kGuildLevel{2137};
constexpr TextId kScoreTerms{2177};
constexpr TextId kScoreRankTerms{2178};
constexpr TextId kGuildTerms{2179};
constexpr TextId kGuildRankTerms{2180};
constexpr TextId kStarTerms{2235};
constexpr TextId kStarRankTerms{2236};
constexpr TextId kStarCount{2237};
constexpr TextId kScoreRankingTitle{33002};
constexpr TextId kGuildRankingTitle{33003};
constexpr TextId kStarRankingTitle{33004};

template <class Info>
std::vector<RankingRewardInfo> RankingTable() {
  const auto rows = All<Info>();
  return {rows.begin(), rows.end()};
}

constexpr OpeningRanking kOpeningRankings[] = {
    {OpeningRanking::LineUpScore, "activity_corps_score_day", "vista-fire", kScoreRankingTitle,
     kScoreTerms, kScoreRankTerms, kLineUpScore, hintCorpsScoreReward, Msg::Reqdogetcorpsscore_Pb,
     RankingTable<CorpsScoreRewardInfo>},
    {OpeningRanking::GuildLevel, "activity_union_lv_day", "vista-morning", kGuildRankingTitle,
     kGuildTerms, kGuildRankTerms, kGuildLevel, hintUnionLvReward, Msg::Reqdogetunionlv_Pb,
     RankingTable<UnionLvRewadInfo>},
    {OpeningRanking::Stars, "activity_star_num_day", "vista-moon", kStarRankingTitle, kStarTerms,
     kStarRankTerms, kStarCount, hintStarLvReward, Msg::Reqdogetstar_Pb,
     RankingTable<StarLvRewadInfo>},
};

}  // namespace

const OpeningRanking* OpeningRanking::Of(int number) {
  return number >= LineUpScore && number <= Stars ? &kOpeningRankings[number - 1] : nullptr;
}

std::vector<RankingRewardInfo> OpeningRanking::Rewards(RankingRewardInfo::Type type) const {
  std::vector<RankingRewardInfo> rows = table();
  std::erase_if(rows, [type](const RankingRewardInfo& row) { return row.type != type; });
  return rows;
}

std::string OwnRankText(int rank) { return rank == 0 ? Text(kIsUnranked) : std::to_string(rank); }

RankedFace::RankedFace(PartOwner* owner, const std::string& path)
    : head(owner, path + "/head", PlayerHead::OnlyKindS),
      seal(owner, path + "/union"),
      initial(owner, path + "/union/unionName") {}

void RankedFace::ShowPlayer(const std::string& text, int quality) {
  Hide();
  if (text.find('_') == std::string::npos) return;
  head->SetActive(true);
  head.Show(text, quality);
}

void RankedFace::ShowGuild(const Autop3& guild) {
  Hide();
  seal->GetObject().SetActive(true);
  const int mark = guild.country() == "1" ? 69 : guild.country() == "2" ? 68 : 67;
  seal->SetSpriteName(Format("label_{0}-1", mark));
  initial->SetText(FirstCharacter(guild.name()));
}

void RankedFace::Hide() {
  head->SetActive(false);
  seal->GetObject().SetActive(false);
}

}  // namespace game
