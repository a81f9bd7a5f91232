#pragma once
#include "engine/objects/ComponentType.h"

namespace game {

/// The components of this floor under the names that skins use.
void AddUiTypes(engine::ComponentTypes& types);

}  // namespace game
