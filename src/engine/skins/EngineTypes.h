#pragma once
#include "engine/objects/ComponentType.h"

namespace engine {

/// The engine's own components under the names that skins use. Every engine knows them as soon as
/// it makes its first skin.
void AddEngineTypes(ComponentTypes& types);

}  // namespace engine
