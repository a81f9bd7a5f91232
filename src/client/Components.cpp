#include "client/Components.h"

#include "client/gallery/Pages.h"

namespace game {

void AddComponents(engine::ComponentTypes& types) { AddGalleryTypes(types); }

}  // namespace game
