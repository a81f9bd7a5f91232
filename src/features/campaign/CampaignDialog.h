#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The settings that the campaign's dialogs share.
constexpr DialogSpec CampaignDialog(PanelName name, const char* skin) {
  return {.panelSign = name,
          .skin = skin,
          .maskStyle = PanelMaskStyle::BlackAlpha,
          .endsWithScene = true};
}

}  // namespace game
