#pragma once
#include "cards/shops/SkinItem.h"

namespace game {

/// Presents a new skin: the lamp is lit, and its general steps before it. Argument 0: the skin.
class PanelGainSkin final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelGainSkin,
                                   .skin = "Game/Skin/PanelGainSkin",
                                   .layerType = LayerType::Tips,
                                   .showStyle = Nomal,
                                   .maskStyle = None};

 private:
  void OnInitDone() override {
    OnTap(ground, [this] { Close(); });
  }
  void OnSetArgs(const Args& args) override;

  Call entrance;
  Part<Object> ground{this, "Bg"};
  Part<Object> effect{this, "Acquired skin/effect_2"};
  FittingStage stage{this, "Stage"};
};

}  // namespace game
