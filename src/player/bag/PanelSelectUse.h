#pragma once
#include "app/text/ItemData.h"
#include "ui/PanelBase.h"
#include "ui/items/ItemReward.h"
#include "ui/lists/Copies.h"

namespace game {

/// A box out of which the player takes one thing. Arguments: its record in the bag, and what it
/// offers.
class PanelSelectUse final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelSelectUse,
                                   .skin = "Game/Warehouse/PanelSelectUse",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Select(int index);
  void Take();

  int record = 0, selected = 0;
  Items offered;
  Copies<ItemReward> choices{this, "PanelMove/Grid"};
  Part<Object> selectIcon{this, "PanelContent/InfoSprite/selectIcon"};
};

}  // namespace game
