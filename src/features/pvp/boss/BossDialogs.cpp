#include "features/pvp/boss/BossDialogs.h"

#include "app/text/ListTexts.h"
#include "features/pvp/model/BossBattleModel.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId kGuildBossRewardTip{3611};

}  // namespace

void PanelBossBattleRanking::OnSetArgs(const Args& args) {
  const bool isUnionBoss = args.Bool(0);
  const auto show = [this](const Resbossrank_Pb& reply) { Show(reply); };
  if (isUnionBoss) {
    server.Ask(Msg::Requnionbossrank_Pb, show);
  } else {
    server.Ask(Msg::Reqbossrank_Pb, show);
  }
}

void PanelBossBattleRanking::Show(const Resbossrank_Pb& reply) {
  promptDialog.Show(reply.bossrank().empty(), kNobodyIsRanked);
  mItems.Show(ByRank(reply.bossrank()), [](RankRow& row, const Bossrank& entry) {
    if (entry.name().empty()) Debugger::LogError("服务器未下排名Name");
    row.mark.Show(entry.rank(), ShortNumber(entry.rank(), kRankRule));
    row.name->SetText(entry.name());
    row.damage->SetText(std::to_string(entry.damage()));
  });
}

void PanelBossBattleRankReward::OnSetArgs(const Args& args) {
  using Band = BossBattleRankRewardInfo;
  const bool isUnionBoss = args.Bool(0);
  if (isUnionBoss) tip->SetText(Text(kGuildBossRewardTip));
  auto bands = BossBattleRankRewardInfoList::GetBossBattleRankRewardList(
      isUnionBoss ? Band::GuildBoss : Band::WorldBoss);
  promptDialog.Show(bands.empty(), kNoRankRewards);
  mItems.Show(std::move(bands), [](BandRow& row, const Band& band) {
    row.mark.Show(band.start == band.end ? band.start : 0,
                  Format("{0}{1}-{2}", Text(kRank), band.start, band.end));
    row.list.Show(band.rewardList);
  });
}

}  // namespace game
