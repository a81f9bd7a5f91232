#pragma once
#include "cards/widgets/CardItem.h"

namespace game {

/// Lists the generals who can take over another's growth. Arguments: the first card, and the
/// `SelectCard` that is called with the one picked.
class PanelCardSwitchSelector final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCardSwitchSelector,
                                   .skin = "Game/CardLibrary/PanelCardSwitchSelector",
                                   .maskStyle = BlackAlpha};
  static constexpr int PER_ROW = 5;
  using SelectCard = std::function<void(const CardRecord&)>;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void clickItem(const CardItem& tile);

  SelectCard selectBack;
  Part<Object> noTip{this, "panelBG/noTips"};
  List<CardItem> wrap{
      this, "panelWrapContent/uiwrap", {.wrapType = UpSide, .perLine = PER_ROW, .cells = "Cards"}};
};

}  // namespace game
