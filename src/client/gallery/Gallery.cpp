/*
 * Keeps one gallery below the interface's root and swaps the page within it. `Open` finds or makes
 * that gallery, and `Show` replaces its page.
 */
#include "client/gallery/Gallery.h"

#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/skins/Skin.h"

namespace game {

using namespace engine;

void Gallery::Open(const std::string& name) {
  Object& root = Engine::Get().UiRoot();
  Ref<Gallery> gallery = root.FirstBelow<Gallery>();
  if (!gallery) gallery = Object::Make("Gallery", root).Attach<Gallery>();
  gallery->Show(name);
}

void Gallery::Show(const std::string& name) {
  if (page) page->Destroy();
  shown = name;
  page = Skin::Make("Gallery/" + name, GetObject());
}

void Gallery::Frame() {
  // The back key leads to the index from each other page.
  if (shown != "Index" && Service<Input>().BackWentDown()) Show("Index");
}

}  // namespace game
