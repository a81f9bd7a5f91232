#pragma once
#include "ui/Toolkit.h"
#include "ui/common/ShortNumber.h"

namespace game {

/// One item of a price: its picture, and how much is needed beside how much the player has, in red
/// if that is too little. A resting finger tells of the item, a tap where it can be had.
class CostCell final : public Row {
 public:
  struct Options {
    ShortRule coins = {99999, Suffix199};
    int universalProp = 0;  // counts towards missing level-up stones; 0 = nothing does
  };

  /// Returns whether the player has enough.
  bool Show(const ItemData& need, const Options& options);
  bool Show(const ItemData& need) { return Show(need, Options()); }

 private:
  Part<Sprite> frame{this, "bg"};
  Part<Sprite> icon{this, "icon"};
  Part<Label> name{this, "name", Optional};
  Part<Label> num{this, "num"};
  Part<Object> quation{this, "Quation", Optional};
  Part<Object> quationTip{this, "Quation/Tip", Optional};
  Part<Label> quationText{this, "Quation/Tip/Label", Optional};
};

}  // namespace game
