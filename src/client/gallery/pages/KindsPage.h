#pragma once
#include "ui/common/BoxTopTitle.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Every kind of item in one grid, below a bar whose purses count; the buttons bring money and show
/// rewards. A resting finger tells what a thing is, also at the edges of the screen.
class KindsPage final : public Row {
 protected:
  void Created() override;

 private:
  ItemStrip kinds{this, "Kinds", {.perLine = 11, .showName = true, .pivot = Pivot::Center}};
};

}  // namespace game
