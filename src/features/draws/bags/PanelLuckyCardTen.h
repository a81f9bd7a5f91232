#pragma once
#include "features/draws/bags/BagDraw.h"
#include "features/draws/reveal/CardReveals.h"

namespace game {

/// Reveals a tenfold draw. Arguments: the bag, the cards, the purchases so far, the limit, the
/// discount.
class PanelLuckyCardTen final : public DealingReveal {
 public:
  static constexpr DialogSpec spec =
      RevealSpec(PanelName::PanelLuckyCardTen, "Game/LuckyCard/PanelLuckyCardTen", Nomal);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void DrawAgain() override { draw.SendAgain(); }
  void ShowPrice();

  BagDraw draw;
  Items listCard;

  GuideButton guideAgain{this, BtnId::PanelLuckyCardTen_Buy, "PanelContent/BtnAgain"};
  GuideButton guideAll{this, BtnId::PanelLuckyCardTen_Get, "PanelContent/BtnAll"};
};

}  // namespace game
