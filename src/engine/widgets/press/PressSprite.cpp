/*
 * Swaps a button's sprite for its pressed picture and back, on release or on being disabled;
 * `normal` keeps the old name and also marks the pressed state.
 */
#include "engine/widgets/press/PressSprite.h"

#include "engine/widgets/Sprite.h"

namespace engine {

void PressSprite::DescribeFields(Fields& fields) {
  fields.Add("words", &PressSprite::words).Add("offset", &PressSprite::offset);
}

void PressSprite::Pressed(bool down) { Show(down && IsEnabledAndActive()); }

void PressSprite::Show(bool down) {
  const Ref<Sprite> sprite = Get<Sprite>();
  if (!sprite || down == !normal.empty()) return;
  const std::string pressed = (down ? sprite->SpriteName() : normal) + "-down";
  if (down) {
    // Without such a picture the words stay too, and `normal` stays empty, so the release does
    // nothing.
    if (!sprite->GetAtlas() || !sprite->GetAtlas()->Has(pressed)) return;
    normal = sprite->SpriteName();
    sprite->SetSpriteName(pressed);
  } else {
    // The button may have been given another look meanwhile.
    if (sprite->SpriteName() == pressed) sprite->SetSpriteName(normal);
    normal.clear();
  }
  if (words) words->SetPosition(words->Position() + (down ? offset : -offset));
}

}  // namespace engine
