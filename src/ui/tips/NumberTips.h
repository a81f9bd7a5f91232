#pragma once
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

/// How much something has just risen or fallen, on a ground that fits the number.
class NumberTips final : public Row {
 public:
  void SetNumber(int value);
  int Number() const { return number; }

 private:
  int number = 0;
  Part<Label> lblNumber{this, "Number"};
  Part<Sprite> spBg{this, "bg"};
};

}  // namespace game
