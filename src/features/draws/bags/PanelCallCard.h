#pragma once
#include "cards/widgets/CardModelInfo.h"

namespace game {

/// Generals for lucky points. Arguments: the offers as texts "card:price", the seconds left.
class PanelCallCard final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCallCard,
                                   .skin = "Game/LuckyCard/PanelCallCard",
                                   .maskStyle = BlackAlpha};

 private:
  struct Offer {
    int card = 0, price = 0;
  };
  struct OfferCell : Row {
    Part<Object> face{this, "CardInfo"};
    Part<Label> need{this, "label_Need"};
    Part<Object> btnBuy{this, "btnBuy"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowPoints();
  void ShowArrows();
  void ClickCall(Offer offer);

  std::vector<Offer> cardList;

  Part<Label> labelLeave{this, "PanelContent/label_CanUse"};
  Part<Label> labelTime{this, "PanelContent/label_time"};
  Part<Object> btnLeft{this, "PanelContent/TranDir/left"};
  Part<Object> btnRight{this, "PanelContent/TranDir/right"};
  List<OfferCell> wrap{
      this, "PanelScrollView/Child", {.wrapType = RightSide, .disableDragIfFits = true}};
  Countdown limitTime{this};
};

}  // namespace game
