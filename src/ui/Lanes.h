#pragma once
#include "engine/base/Vectors.h"

// The strips of the screen that belong to messages, as lower left corner and size in design units.
namespace game {

/// The running notice, between a scene's title and its purses. Screens put nothing here.
constexpr engine::Rect kNoticeLane{-280, 286, 344, 34};

/// Toasts stack upwards from the foot of this lane. Screens keep rewards and input fields below it.
constexpr engine::Rect kToastLane{-568, 136, 1136, 150};

}  // namespace game
