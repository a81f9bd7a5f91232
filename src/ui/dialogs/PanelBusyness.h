#pragma once
#include "ui/PanelBase.h"

namespace game {

/// Lies over everything while a server is waited for. Only a longer wait shows a picture.
class PanelBusyness final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBusyness,
                                   .skin = "Game/Tips/PanelBusyness",
                                   .layerType = LayerType::Busyness,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCache = true};

 private:
  void OnShowDone() override;  // its argument: seconds until the picture shows
  void ShowPicture(bool value);

  Part<Object> busyBg{this, "BusyBg"}, busyIcon{this, "BusyIcon"};
  Call appearing;
};

}  // namespace game
