#pragma once
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// How much something has just risen or fallen, on a ground that fits the number.
class NumberTips final : public Row {
 public:
  void SetNumber(int value);

 private:
  Part<Label> lblNumber{this, "Number"};
  Part<Sprite> spBg{this, "bg"};
};

}  // namespace game
