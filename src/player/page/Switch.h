#pragma once
#include "ui/Part.h"

namespace game {

/// A switch that looks different while it is on.
class Switch {
 public:
  Switch(PartOwner* screen, const std::string& button)
      : on(screen, button + "/Foreground"), off(screen, button + "/Background") {}

  void Show(bool isOn) {
    on->SetActive(isOn);
    off->SetActive(!isOn);
  }

 private:
  Part<Object> on, off;
};

}  // namespace game
