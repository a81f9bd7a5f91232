#include "ui/buttons/EnterPresses.h"

#include "engine/input/Tell.h"
#include "ui/common/WayBack.h"

namespace game {

void EnterPresses::Edited(engine::EditKey key) {
  if (key != engine::EditKey::Enter || isComposing || !button) return;
  const Ref<TapBox> box = button->Get<TapBox>();
  if (!box || !button->IsActiveInTree() || !IsInReach(*box)) return;
  Service<Input>().Select(GetObject());
  engine::TellClick(*button, false);
}

}  // namespace game
