/*
 * Registers the component types of app, interface and gallery in one shared table.
 */
#include "client/Components.h"

#include "app/tools/Effects.h"
#include "client/gallery/Pages.h"
#include "ui/Components.h"

namespace game {

void AddComponents(engine::ComponentTypes& types) {
  AddAppTypes(types);
  AddUiTypes(types);
  AddGalleryTypes(types);
}

}  // namespace game
