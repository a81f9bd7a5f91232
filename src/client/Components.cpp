#include "client/Components.h"

#include "app/tools/Effects.h"
#include "client/gallery/Pages.h"

namespace game {

void AddComponents(engine::ComponentTypes& types) {
  AddAppTypes(types);
  AddGalleryTypes(types);
}

}  // namespace game
