#pragma once
#include <optional>

#include "engine/objects/Object.h"

namespace game {

/// Returns how high a line of the toasts' lane is, counted from its foot. The lines leave the title
/// of the dialog in front free. Returns nothing if there is no room for so many.
std::optional<float> HeightOfToast(int line, const engine::Object& layer);

/// Folds a toast up after so many seconds, and hides it. Until then it is solid, so that its words
/// mix with nothing.
void FoldToast(engine::Object& toast, float delay = 0);

/// Has a toast glide to a line, or fold up where that has no room.
void MoveToast(engine::Object& toast, int line);

}  // namespace game
