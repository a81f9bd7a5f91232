/*
 * Lays an invisible, oversized tap area over the screen and has it remove itself when its time is
 * up.
 */
#include "ui/common/HoldTouches.h"

#include "engine/input/Pointer.h"
#include "engine/widgets/Panel.h"
#include "ui/LayerMgr.h"
#include "ui/common/WayBack.h"

namespace game {

void HoldTouches(double openingSeconds) {
  constexpr double kSeconds = 0.8;
  constexpr Vector2 kBeyondAnyWindow{3140, 2400};
  Object& sheet = Object::Make("TouchHold");
  sheet.Attach<engine::Panel>();
  TapBox& box = sheet.Attach<TapBox>();
  box.SetArea(kBeyondAnyWindow);
  sheet.Attach<WayBack>();  // or Esc would ask whether to quit
  LayerMgr::GetInstance().AddChild(sheet, LayerType::Notice);
  // An opening of 0.3 seconds holds touches for 1.1. The real clock keeps a stopped or slowed game
  // from prolonging that.
  box.After(
      openingSeconds + kSeconds, [&sheet] { sheet.Destroy(); }, CallClock::Real);
}

}  // namespace game
