/*
 * Declares a ranking dialog with two pages and four country tabs, written once and made concrete
 * by two small classes. The base sends its mode's number when it opens, keeps the reply and
 * rebuilds both lists on a tab change. The derived classes supply the mode and the dialog's skin,
 * and one of them also guide buttons.
 */
#pragma once
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/elite/EliteMode.h"
#include "features/campaign/widgets/DraggingStrip.h"
#include "features/shared/players/RankMark.h"

namespace game {

/// Who has the most stars in each part of the elite or the hell campaign, and what places are
/// worth.
class EliteRanking : public PanelBase {
 protected:
  explicit EliteRanking(const EliteMode& mode) : mode(mode) {}

 private:
  struct ItemElitesRank : Row {
    RankMark mark{this, "TopSprite", "TxtRank", "Bg"};
    Part<Label> name{this, "TxtName"}, stars{this, "TxtNum"};
  };
  struct ItemElitesRankReward : Row {
    RankMark mark{this, "TopSprite", "TxtRank", "Bg"};
    DraggingStrip items{this, "Items", {.scale = 0.75f, .perLine = 0}};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void ShowPage(bool isRank);
  void ShowPart();

  // A reference, so the mode passed in must outlive the dialog; both derived classes pass
  // constants.
  const EliteMode& mode;
  // Null until the first matching reply; ShowPart checks for that, as the tabs can be used
  // earlier.
  std::shared_ptr<const Resgeteliterank_Pb> allRankList;

  Tabs pages{this, "EliteRanking.pages", {"btn/BtnRank", "btn/BtnReward"}};
  // The order matters: a tab's index is added to firstPart to get the part's id.
  Tabs countries{
      this, "EliteRanking.countries", {"btn/BtnWei", "btn/BtnShu", "btn/BtnWu", "btn/BtnQun"}};
  Part<Object> scrollView1{this, "ScrollView1"}, scrollView2{this, "ScrollView2"};
  // Its rows come from the server's reply, whereas those of wrap2 come from a table.
  List<ItemElitesRank> wrap1{this, "ScrollView1/Child"};
  List<ItemElitesRankReward> wrap2{this, "ScrollView2/Child"};
  Part<Object> title1{this, "swTitle/title1"}, title2{this, "swTitle/title2"};
  Part<Label> rnum{this, "content/rnum"}, snum{this, "content/snum"};
  Part<Object> noLable{this, "content/Label"};
};

class PanelStarElitesRank final : public EliteRanking {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(kEliteMode.ranking, "Game/PveElites/PanelStarElitesRank");
  PanelStarElitesRank() : EliteRanking(kEliteMode) {}

 private:
  GuideButton guideRank{this, BtnId::PanelStarElitesRank_btn1, "btn/BtnRank"};
  GuideButton guideReward{this, BtnId::PanelStarElitesRank_btn2, "btn/BtnReward"};
  GuideButton guideWei{this, BtnId::PanelStarElitesRank_btn3, "btn/BtnWei"};
  GuideButton guideShu{this, BtnId::PanelStarElitesRank_btn4, "btn/BtnShu"};
  GuideButton guideWu{this, BtnId::PanelStarElitesRank_btn5, "btn/BtnWu"};
  GuideButton guideQun{this, BtnId::PanelStarElitesRank_btn6, "btn/BtnQun"};
};

class PanelStarHellRank final : public EliteRanking {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(kHellMode.ranking, "Game/PveHell/PanelStarHellRank");
  PanelStarHellRank() : EliteRanking(kHellMode) {}
};

}  // namespace game
