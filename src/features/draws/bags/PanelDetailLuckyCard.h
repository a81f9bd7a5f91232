#pragma once
#include "cards/model/CardInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// The generals that a bag can yield, the rarest first. Arguments: the title, the bag's id.
class PanelDetailLuckyCard final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelDetailLuckyCard,
                                   .skin = "Game/LuckyCard/PanelDetailLuckyCard",
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemDetailLuckyCard : Row {
    void SetData(const CardInfo& card);
    Part<Sprite> icon{this, "Icon"};
    Part<Sprite> frame{this, "Rare"};
    Part<Label> rarity{this, "Rare/Label"};
    Part<Label> name{this, "Not/Name"};
    Part<Sprite> camp{this, "Not/Camp"};
    Part<Sprite> profession{this, "Not/Pro"};
  };

  void OnInitDone() override {
    OnButton("BtnClose", [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override;

  Part<Label> title{this, "Title/Label"};
  Part<Label> des{this, "PanelMenu/des"};
  List<ItemDetailLuckyCard> wrap{this, "PanelMove/Items", {.perLine = 5}};
};

}  // namespace game
