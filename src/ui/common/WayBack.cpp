#include "ui/common/WayBack.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Tell.h"
#include "engine/objects/Engine.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

/// Of several ways back the one drawn on top is taken, so that a pane closes before the dialog that
/// it belongs to.
bool IsBefore(const WayBack& a, const WayBack& b) {
  if (a.isLast != b.isLast) return b.isLast;
  const Ref<Widget> onA = a.GetObject().FirstBelow<Widget>();
  const Ref<Widget> onB = b.GetObject().FirstBelow<Widget>();
  return onA && onB && Drawing::IsOver(*onA, *onB);
}

Ref<WayBack> FrontButton() {
  Ref<WayBack> front;
  for (const Ref<WayBack>& way : Engine::Get().UiRoot().Below<WayBack>()) {
    const Ref<TapBox> box = way->Get<TapBox>();
    if (way->IsEnabled() && box && IsInReach(*box) && (!front || IsBefore(*way, *front)))
      front = way;
  }
  return front;
}

/// Returns what touches near the edges of the screen reach.
std::vector<Ref<Object>> TouchedAtEdges() {
  const Window& window = Service<Window>();
  const Vector2 size(window.Width(), window.Height());
  std::vector<Ref<Object>> touched;
  for (const Vector2 part : {Vector2(0.02f, 0.5f), Vector2(0.98f, 0.5f), Vector2(0.5f, 0.02f)}) {
    if (const Ref<Object> object = Service<Input>().ObjectAt(part * size))
      touched.push_back(object);
  }
  return touched;
}

/// Returns the sheet over the whole screen that a touch beside all else would close.
Ref<WayBack> FrontSheet() {
  for (const Ref<Object>& touched : TouchedAtEdges()) {
    if (const Ref<WayBack> way = touched->Get<WayBack>(); way && !way->isLast) return way;
  }
  return {};
}

/// Returns the dialog in front if its mask covers the screen behind it.
Ref<PanelBase> MaskedDialog() {
  for (const Ref<Object>& touched : TouchedAtEdges()) {
    const Ref<PanelBase> dialog = touched->Nearest<PanelBase>();
    if (dialog && touched->Parent() && touched->Parent()->Name() == "BGMask") return dialog;
  }
  return {};
}

}  // namespace

bool IsInReach(const TapBox& box) {
  if (!box.IsEnabled()) return false;
  const Object& object = box.GetObject();
  const Rect area = box.LocalRect();
  const Vector3 middle = object.ToWorld({area.x + area.width / 2, area.y + area.height / 2, 0});
  return std::ranges::any_of(Service<Drawing>().Cameras(), [&](const Ref<Camera>& camera) {
    if (!camera->Draws(object.RenderLayer())) return false;
    const Vector2 spot(camera->ToScreen(middle));
    return camera->IsInPart(spot) && Service<Input>().ObjectAt(spot) == &object;
  });
}

bool TakeWayBack() {
  const Ref<WayBack> sheet = FrontSheet();
  if (const Ref<WayBack> way = sheet ? sheet : FrontButton()) {
    engine::TellClick(way->GetObject(), false);
    return true;
  }
  const Ref<PanelBase> dialog = MaskedDialog();
  if (!dialog) return false;
  // One that stays has its way back later, once its cards are dealt.
  if (dialog->Settings().isCloseWhenClick) dialog->Close();
  return true;
}

}  // namespace game
