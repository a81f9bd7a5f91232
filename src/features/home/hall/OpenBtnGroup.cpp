/*
 * Switches two groups of buttons between their place in the skin and a place out of view, changing
 * its own picture to match.
 */
#include "features/home/hall/OpenBtnGroup.h"

#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Fields.h"
#include "engine/widgets/Sprite.h"

namespace game {

void OpenBtnGroup::DescribeFields(engine::Fields& fields) {
  fields.Add("leftRight", &OpenBtnGroup::leftRight);
  fields.Add("upDown", &OpenBtnGroup::upDown);
}

void OpenBtnGroup::FirstFrame() {
  // The places must be noted before the first slide, as both directions are reckoned from them: a
  // rest at x 100 slides out to 560.
  curLR = leftRight->Position();
  curUD = upDown->Position();
  ShowState();
  PointerEvents::Of(GetObject()).onClick = [this] { OnClickOpen(); };
}

void OpenBtnGroup::OnClickOpen() {
  openIt = !openIt;
  ShowState();
  ShowHide(openIt);
}

void OpenBtnGroup::ShowState() {
  GetObject().Get<Sprite>()->SetSpriteName(openIt ? "box_02_close" : "box_01_open");
}

void OpenBtnGroup::ShowHide(bool show) {
  const auto slide = [show](Object& group, Vector3 rest, Vector2 way) {
    const Vector3 away{rest.x + way.x, rest.y + way.y, 0};
    Tween::Move(group, show ? rest : away, {.from = show ? away : rest, .seconds = 0.2f});
  };
  slide(*leftRight, curLR, {460, 0});
  slide(*upDown, curUD, {0, -280});
}

}  // namespace game
