#pragma once
#include "ui/Args.h"

namespace game {

/// A scene that goes on from what it was opened with, as from one general to the next. The way back
/// returns to what it showed last.
class ReturnsAsLeft {
 public:
  virtual ~ReturnsAsLeft() = default;
  virtual Args ReturnArgs() const = 0;
};

}  // namespace game
