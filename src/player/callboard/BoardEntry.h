#pragma once
#include "ui/Toolkit.h"

namespace game {

/// A line of the lists on the call board.
struct BoardEntry final : Row {
  Part<Sprite> ground{this, "Bg"};
  Part<Label> label{this, "Label"};

  void Show(const std::string& name, bool isCurrent) {
    label->SetText(name);
    ground->SetSpriteName(isCurrent ? "bg_5" : "bg_12");
  }
};

}  // namespace game
