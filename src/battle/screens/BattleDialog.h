#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The settings of a dialog that lies over a battle.
constexpr DialogSpec OverBattle(PanelName name, const char* skin, PanelShowStyle style,
                                bool closesOnMask) {
  return {.panelSign = name,
          .skin = skin,
          .layerType = LayerType::PanelUpperPlayer,
          .showStyle = style,
          .maskStyle = PanelMaskStyle::BlackAlpha,
          .isCloseWhenClick = closesOnMask,
          .endsWithScene = true};
}

}  // namespace game
