#pragma once
#include <array>

#include "features/state_war/WarWidgets.h"
#include "features/state_war/camp/PanelStateWarsRankReward.h"

namespace game {

/// The fights in JingZhou: the player's own, and all. A tab shows once all its pages have come.
class PanelJingZhouLog final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelJingZhouLog, "Game/StateWars/PanelStateWarsBatLog");

 private:
  struct Pages {
    std::vector<WarLogLine> lines;
    bool isLoading = false;
  };

  void OnInitDone() override;
  void OnShowDone() override { Choose(WarTabs::Own); }
  void Choose(WarTabs::Tab tab);
  void AskPage(WarTabs::Tab tab, int page);
  void TakePage(const PBCountry::Resgetbattlelog_Pb* reply,
                const PBCountry::Reqgetbattlelog_Pb& asked);

  std::array<Pages, 2> logs;  // by tab
  WarTabs tabs{this};
  WarLogList list{this};
};

/// The players in JingZhou by the exploit that they have won there.
class PanelJingZhouRank final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelJingZhouRank, "Game/StateWars/PanelStateWarsRankReward");

 private:
  void OnSetArgs(const Args&) override;
  void ShowRanking(const PBCountry::Resgetpersonalrank_pb& reply);

  WarTabs tabs{this};
  Part<Label> heading{this, "PanelContent/LabelZr"};
  Part<Label> footnote{this, "PanelContent/End"};
  List<ItemStateWarsRankReward> list{this, "ScrollView/Child"};
  EmptyNote nothing{this, "PanelContent"};
};

}  // namespace game
