#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Asks before souls are spent. Arguments: the card, its price, and its position in the offer.
class PanelTrueBuyCard final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelTrueBuyCard,
                                   .skin = "Game/CardLibrary/PanelTrueBuyCard",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  int cardIndex = 0;  // from 1
  Part<Object> cardItem{this, "item_model"};
  Part<Label> needPay{this, "LabelPay"};
  Part<Object> iconTrans{this, "LabelPay/Icon"};
};

}  // namespace game
