#pragma once
#include "features/shared/PagedList.h"
#include "features/shared/players/PlayerHead.h"
#include "features/shared/players/RankMark.h"
#include "features/state_war/WarWidgets.h"
#include "net/messages/StateWar.pb.h"

namespace game {

/// A place in one of the war's rankings.
struct ItemStateWarsRankReward final : Row {
  RankMark mark{this, "TopSprite", "TxtRank", "Bg"};
  PlayerHead head{this, "headBG", PlayerHead::OnlyKindS};
  Part<Label> name{this, "TxtName"};
  Part<Label> power{this, "TxtBatNum"};
  Part<Label> country{this, "TxtCountry"};
  Part<Label> value{this, "TxtRankNum"};
};

/// The ranking by medals, of all countries and of the player's own.
class PanelStateWarsRankReward final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarsRankReward, "Game/StateWars/PanelStateWarsRankReward");
  static constexpr int PageNum = 20;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override { Choose(WarTabs::All); }
  void Choose(WarTabs::Tab tab);
  void AskPage(int page);
  void TakePage(const PBCountry::Resgetmedalrank_Pb& reply, int page);
  void Fill(ItemStateWarsRankReward& row, const PBCountry::Mrinfo& place);

  int type = 0;  // of the tab that is shown, as requests name it
  PagedList<PBCountry::Mrinfo> ranking{[this](int page) { AskPage(page); }};
  WarTabs tabs{this};
  Part<Label> heading{this, "PanelContent/LabelZr"};
  Part<Label> footnote{this, "PanelContent/End"};
  List<ItemStateWarsRankReward> list{this, "ScrollView/Child"};
  EmptyNote nothing{this, "PanelContent"};
  GuideButton guideAll{this, BtnId::PanelStateWars_RankReward_BtnAll, "BtnAll"};
  GuideButton guideOwn{this, BtnId::PanelStateWars_RankReward_BtnOwn, "BtnOwn"};
};

}  // namespace game
