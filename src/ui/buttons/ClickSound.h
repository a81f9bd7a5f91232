#pragma once
#include "app/sound/UISound.h"
#include "ui/common/WayBack.h"

namespace game {

/// Lets an object that answers clicks sound like a button, unless its skin gives it a sound. Sheets
/// that close something stay silent.
inline void AddClickSound(Object& object) {
  const Ref<PointerEvents> events = object.Get<PointerEvents>();
  if (events && events->onClick && !object.Get<WayBack>()) object.GetOrAttach<UISound>();
}

}  // namespace game
