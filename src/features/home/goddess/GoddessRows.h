#pragma once
#include "features/home/model/GoddessSteps.h"
#include "ui/Toolkit.h"

namespace game {

/// An attribute that a goddess adds.
struct GoddessEffectRow : Row {
  static void Fill(GoddessEffectRow& row, const GoddessEffect& effect);
  Part<Label> name{this, "propertyTxt"}, value{this, "propertyValue"};
};

/// One item of a step's price, in red if the player has too little.
struct GoddessCostRow : Row {
  static void Fill(GoddessCostRow& row, const ItemData& need);
  Part<Sprite> icon{this, "needIcon"};
  Part<Label> value{this, "needValue"};
};

}  // namespace game
