#pragma once
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// A row of `Common/SideList`: one of the pages between which the player chooses.
struct SideItem : Row {
  void Show(const std::string& title, bool chosen) {
    offLabel->SetText(title);
    onLabel->SetText(title);
    off->SetActive(!chosen);
    on->SetActive(chosen);
  }

  Part<Object> off{this, "Off"}, on{this, "On"};
  Part<Label> offLabel{this, "Off/Label"}, onLabel{this, "On/Label"};
};

}  // namespace game
