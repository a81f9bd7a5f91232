#pragma once
#include "engine/widgets/text/Label.h"

namespace engine {

/// Makes a plain text that lies over everything, for what only developers want to read. The area
/// and the size of its letters count window pixels; the area's x and y are its upper left corner.
Ref<Label> MakeDebugText(Rect area, int size, const Color& color);

}  // namespace engine
