/*
 * Replaces the atlas of the sprite beside it with a round variant of the head icons.
 */
#include "ui/generals/GHeadCircular.h"

#include "app/assets/ResourceMgr.h"

namespace game {

void GHeadCircular::FirstFrame() {
  const auto portraits = ResourceMgr::GetUIAtlas(ResourceType::IconGHead);
  const auto sprite = Get<Sprite>();
  if (sprite && portraits) sprite->SetAtlas(portraits->With({.kind = Look::Round}));
}

}  // namespace game
