#pragma once
#include "ui/Toolkit.h"

namespace game {

/// A page of a reward hub, on a skin that begins with "Common/HubPage". The hub opens and closes it
/// beside its entries. Reached by a link from anywhere else, it is a dialog with a mask and a
/// cross.
class HubPage : public PanelBase {
 protected:
  static constexpr DialogSpec PageSpec(PanelName name, const char* skin) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = None,
            .isCloseWhenClick = false};
  }

  /// Closes the page, which would lie over the next scene if no hub were there to close it.
  void LeaveFor(const std::function<void()>& go);

 private:
  void OnInitFront() final;
  void OnInitSkinDone() final;

  bool isInHub = false;
  Part<Object> btnClose{this, "BtnClose"};
};

}  // namespace game
