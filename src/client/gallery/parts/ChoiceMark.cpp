#include "client/gallery/parts/ChoiceMark.h"

namespace game {

void ChoiceMark::Clicked() {
  for (const auto& sibling : GetObject().Parent()->Children()) {
    if (const auto other = sibling->Get<ChoiceMark>()) other->Show(other == this);
  }
}

void ChoiceMark::Show(bool now) {
  chosen = now;
  Find("On")->SetActive(now);
  Find("Off")->SetActive(!now);
}

}  // namespace game
