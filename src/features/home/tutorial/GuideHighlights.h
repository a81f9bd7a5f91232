#pragma once
#include "features/home/tutorial/GuideActions.h"

namespace game {

/// Marks a button; with `locks` it is lifted above a dark sheet that takes all other touches.
/// Arguments: its `BtnId`, and perhaps a tip's style, x, y and words. Returns null while no screen
/// shows that button.
std::unique_ptr<GuideAction> HighlightGuideButton(GuideArguments args, bool locks);

}  // namespace game
