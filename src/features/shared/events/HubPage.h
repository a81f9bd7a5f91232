#pragma once
#include "ui/Toolkit.h"

namespace game {

/// A scene that shows one page at a time beside its entries.
class HubScene : public SceneBase {
 public:
  /// The page of the selected entry.
  virtual PanelName OwnPage() const = 0;
};

/// A page of a reward hub, on a skin that begins with "Common/HubPage". The hub opens and closes it
/// beside its entries. Reached by a link, it is a dialog with a mask and a cross, even over a hub.
class HubPage : public PanelBase {
 protected:
  static constexpr DialogSpec PageSpec(PanelName name, const char* skin) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = None,
            .isCloseWhenClick = false,
            .endsWithScene = true};
  }

 private:
  void OnInitFront() final;
  void OnInitSkinDone() final;

  bool isInHub = false;
  Part<Object> btnClose{this, "BtnClose"};
};

}  // namespace game
