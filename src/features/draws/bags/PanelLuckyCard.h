#pragma once
#include "features/draws/bags/BagDraw.h"
#include "features/draws/reveal/CardReveals.h"

namespace game {

/// Reveals a draw that gave one card. If that was a tenfold draw, its cards lie on a pile and its
/// other items are shown at the end. Arguments: the bag, the cards, whether it was tenfold, the
/// other items, the purchases so far, the limit, the discount.
class PanelLuckyCard final : public TurningReveal {
 public:
  static constexpr DialogSpec spec =
      RevealSpec(PanelName::PanelLuckyCard, "Game/LuckyCard/PanelLuckyCard", CenterScaleBigNomal);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void DrawAgain() override { draw.SendAgain(); }
  void ShowPrice();

  // The pile of a tenfold draw
  Routine ShowCardTen();
  void OfferTopCard();
  void ActivButtonClick(bool isOn);
  void TakeAll();
  void CloseBeforeShow();
  void ShowReward(Items items);
  void SetAllShown();

  BagDraw draw;
  Items getcard, listData;
  Items pile;  // the cards that still lie face down, the top one last
  bool isAllShown = false;

  Copies<Row> TenTrans{this, "PanelContent/GroupcardBehind/Ten"};
  Part<Object> btnAll{this, "PanelContent/BtnAll"};
  Part<Label> btnAllName{this, "PanelContent/BtnAll/Label"};
  Part<Object> rewardPaper{this, "PanelContent/Paper"};
  ItemStrip itemGridReward{
      this, "PanelContent/Rewards", {.perLine = 5, .showName = true, .pivot = Pivot::Center}};
  GuideButton guideAgain{this, BtnId::PanelLuckyCard_Next, "PanelContent/BtnAgain"};
  GuideButton guideCard{this, BtnId::PanelLuckyCard_OneBehind, "PanelContent/GroupcardBehind/One"};
};

}  // namespace game
