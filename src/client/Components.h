#pragma once
#include "engine/objects/ComponentType.h"

namespace game {

/// The components of every folder, under the names that skins use. Those of the engine are known by
/// themselves.
void AddComponents(engine::ComponentTypes& types);

}  // namespace game
