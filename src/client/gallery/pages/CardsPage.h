#pragma once
#include "ui/generals/CommonHead.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Cards and heads of generals, and the other two ways to list items: what is needed, what it
/// costs.
class CardsPage final : public Row {
 protected:
  void Created() override;

 private:
  Part<CommonHeadGroup> group{this, "Group"};
  ItemStrip costs{this, "Costs", {.style = ItemGridOptions::IconAddNumber}};
  ItemStrip needs{this, "Needs", {.style = ItemGridOptions::IconAddUnderNumber, .clickSkip = true}};
};

}  // namespace game
