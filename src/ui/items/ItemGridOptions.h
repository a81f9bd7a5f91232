#pragma once
#include "engine/widgets/Widget.h"

namespace game {

using namespace engine;

/// How the cells of a grid show their items.
struct ItemGridOptions {
  enum Style {
    IconList = 1,           // the number on the picture
    IconAddNumber = 2,      // a small picture with "x5" beside it
    IconAddUnderNumber = 3  // what the bag holds and what is needed, below the picture
  };

  float scale = 1;
  int perLine = 6;  // 0 = all in one line
  bool showBg = true, showNum = true;
  Style style = IconList;
  bool showName = false;
  bool showTips = true;
  bool clickSkip = false;             // a click shows where the item can be had
  Pivot pivot = Pivot::Left;          // the point of the block that lies at the grid's place
  int cellWidth = 0, cellHeight = 0;  // 0 = as large as a cell needs
};

}  // namespace game
