#pragma once
#include "ui/Toolkit.h"

namespace game {

// What is seen when something of a general's has grown.

/// Plays an effect from its beginning, over another object.
void PlayAt(Object& effect, const Object& place);
/// Lets "战力 +30" rise from another object and vanish.
void ShowPowerGain(Label& words, const Object& place, int gain, float seconds);

}  // namespace game
