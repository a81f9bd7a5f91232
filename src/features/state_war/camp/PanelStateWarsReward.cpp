/*
 * Lists the rewards that each band of ranks earns, by the day or overall, and shows the player
 * what his own ranks have just brought him. Opening the dialog picks the overall tab and, if asked
 * to, sends the claim. The answer to that claim carries two ranks; each is looked up in the reward
 * tables, and the dialogs come one after the other, the daily one first.
 */
#include "features/state_war/camp/PanelStateWarsReward.h"

#include "net/messages/StateWar.pb.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kDayRankReward{4202}, kOverallRankReward{4203};
constexpr TextId kOverallRewardNote{14188}, kDayRewardNote{14189};

/// Returns null, and shows nothing, for a rank that no band holds.
Ref<PanelCommonReward> ShowRankReward(StateWarsRewardData::Type type, int rank) {
  const auto band = RankRewardOf(type, rank);
  const Ref<PanelCommonReward> dialog = band ? ShowRewards(band->itemList) : nullptr;
  if (dialog) {
    dialog->TipSet(Text(type == StateWarsRewardData::Daily ? kDayRankReward : kOverallRankReward));
  }
  return dialog;
}

}  // namespace

void PanelStateWarsReward::OnInitDone() {
  tabs.OnPress([this](WarTabs::Tab tab) { Choose(tab); });
  war.OnAny(WarMsg::Resgetrankreward, [this](const auto* ranks, const Answer& answer) {
    if (!HasCome(ranks, answer)) return;
    ShowClaimed(ranks->day_medal_reward(), ranks->medal_reward());
    war.Send(WarMsg::Reqgetcountryinfo);
  });
}

void PanelStateWarsReward::OnSetArgs(const Args& args) {
  Choose(WarTabs::All);
  // The claim goes out only when the opener says that a reward waits; otherwise the dialog is just
  // a table to read.
  if (args.Bool(0)) war.Send(WarMsg::Reqgetrankreward);
}

void PanelStateWarsReward::Choose(WarTabs::Tab tab) {
  using Band = StateWarsRewardData;
  const bool isOverall = tab == WarTabs::All;
  tabs.Mark(tab);
  footnote->SetText(Text(isOverall ? kOverallRewardNote : kDayRewardNote));
  list.Show(Where(&Band::type, isOverall ? Band::Overall : Band::Daily),
            [](ItemStateWarsReward& row, const Band& band) {
              // A band of one rank shows a single number, a wider one its ends: 1 to 1 gives "1",
              // 4 to 10 gives "4-10".
              row.mark.Show(band.starRank, band.starRank == band.endRank
                                               ? std::to_string(band.starRank)
                                               : Format("{0}-{1}", band.starRank, band.endRank));
              row.items.Show(band.itemList);
            });
}

/// A rank of 0 has earned nothing.
void PanelStateWarsReward::ShowClaimed(int dayRank, int overallRank) {
  // Captures only the number and not the panel, because it may run after the panel has gone.
  const auto showOverall = [overallRank] {
    ShowRankReward(StateWarsRewardData::Overall, overallRank);
  };
  if (dayRank == 0) return showOverall();
  const Ref<PanelCommonReward> first = ShowRankReward(StateWarsRewardData::Daily, dayRank);
  if (!first || overallRank == 0) return;
  // The player may have closed the ranks by then.
  first->onClickTrueDelegate = first->onClickFalseDelegate = [showOverall] {
    LayerMgr::GetInstance().After(0.5, showOverall);
  };
}

}  // namespace game
