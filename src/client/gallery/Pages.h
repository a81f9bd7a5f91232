#pragma once
#include "engine/objects/ComponentType.h"

namespace game {

/// The components that bring the gallery's pages to life, for their skins.
void AddGalleryTypes(engine::ComponentTypes& types);

}  // namespace game
