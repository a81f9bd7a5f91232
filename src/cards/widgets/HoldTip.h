#pragma once
#include "engine/input/Pointer.h"
#include "engine/objects/Object.h"

namespace game {

/// Shows `tip` for as long as a finger rests on `button`.
inline void ShowWhileHeld(engine::Object& button, engine::Object& tip) {
  engine::PointerEvents::Of(button).onPress = [tip = engine::Ref<engine::Object>(tip)](bool down) {
    if (tip) tip->SetActive(down);
  };
}

}  // namespace game
