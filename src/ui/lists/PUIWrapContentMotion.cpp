// How a list moves: its items come round as it scrolls, it springs to an entry, its rows fly in.
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "ui/lists/PUIWrapContent.h"
#include "ui/motion/PSpringPosition.h"

namespace game {
namespace {

constexpr float kSpring = 10;        // of items that fly in, and of the view
constexpr float kLookAhead = 0.05f;  // of the way that the view would still have coasted

}  // namespace

// --- Moving

void PUIWrapContent::ViewMoved() {
  if (!isReady) return;
  if (wrapContent) Recycle();
  if (dragMoveCallBack) dragMoveCallBack(*view);
}

void PUIWrapContent::Recycle() {
  const float scrolled = Scrolled();
  for (Item& item : items) {
    const int index = window.Recycled(item.index, scrolled, int(items.size()));
    if (index != item.index) {
      Land(item);
      item.object->SetPosition(GetItemPosByIndex(index));
      Fill(item, index);
    }
    if (cullContent && Has(index) && !item.flies) {
      const float before = window.Middle(index) - scrolled;
      const bool near = before > -window.slot && before < window.Seen() + window.slot;
      const Ref<Object> pressed = Service<Input>().CurrentTouch().pressed;
      const bool isHeld =
          pressed && Service<Input>().IsTouching() && pressed->IsBelow(*item.object);
      item.object->SetActive(near || isHeld);
    }
  }
}

void PUIWrapContent::SpringList(int index, bool moveEffect) {
  if (!Has(index)) return;
  if (isFilling) {  // the other items are not in their places yet
    After(0, [=, this] { SpringList(index, moveEffect); });
    return;
  }
  if (!isReady || !view) {
    first = float(index);  // it will be built from there
    return;
  }
  view->SetMomentum({0, 0});
  const float start = std::min(window.slot * float(index), window.Furthest());
  const Vector3 goal = PanelPlaceFor(autoCenter ? window.Centred(index) : start);
  PanelSpring::Stop(view->GetObject());
  if (!moveEffect) return MovePanel(view->GetObject(), goal);
  PanelSpring::Begin(view->GetObject(), goal, kSpring, [this, index] {
    if (autoCenter) return CenterOn(index);
    if (centerCallback) ReCenter();
  });
}

void PUIWrapContent::ReCenter() {
  if (!view || maxNum == 0 || items.empty()) return;
  Vector2 momentum = view->Momentum() * view->momentumAmount;
  const Vector2 drift = ScrollView::Coast(momentum, 1);
  view->SetMomentum({0, 0});
  const float way = IsHorizontal() ? -drift.x : drift.y;  // to later entries
  const float place = Scrolled() + window.Seen() / 2 + way * kLookAhead;
  int chosen = window.Nearest(place / window.slot);

  const Input& input = Service<Input>();
  if (nextPageThreshold > 0 && chosen == centred) {
    const Vector2 dragged = input.CurrentTouch().dragged;
    const float toLater = IsHorizontal() ? -dragged.x : dragged.y;
    if (toLater > nextPageThreshold) ++chosen;
    if (toLater < -nextPageThreshold) --chosen;
  }
  CenterOn(std::clamp(chosen, 0, maxNum - 1));
}

void PUIWrapContent::CenterOn(int index) {
  centred = Has(index) ? std::optional(index) : std::nullopt;
  if (!centred || !view) return;
  float scrolled = window.Centred(index);
  if (!autoCenter) scrolled = std::clamp(scrolled, 0.0f, window.Furthest());
  PanelSpring::Begin(view->GetObject(), PanelPlaceFor(scrolled), kSpring);
  const Ref<Object> item = ItemOf(index);
  if (centerCallback && item) centerCallback(*item);
}

// --- Flying in

void PUIWrapContent::FlyIn() {
  int number = 1;  // in the order of flying in
  if (groupBeforeStart) Fly(*groupBeforeStart, number++, [] {});
  for (size_t i = 0; i < items.size(); ++i) {
    Item& item = items[i];
    if (!item.object->IsActive()) continue;
    item.flies = true;
    ++flying;
    view->SetEnabled(false);  // until all have landed
    if (marked == item.index) Fly(*marker, number, [] {});
    Fly(*item.object, number++, [this, i] { Land(items[i]); });
  }
  if (groupAfterEnd) Fly(*groupAfterEnd, number, [] {});
}

void PUIWrapContent::Fly(Object& object, int number, std::function<void()> landed) {
  const Vector3 goal = object.Position();
  const Rect region = panel->FinalRegion();
  const float part = float(number);
  Vector3 way{0};
  if (wrapContentType == RightSide) way.x = part * region.width;
  if (wrapContentType == LeftSide) way.x = -part * region.width;
  if (wrapContentType == UpSide) {
    way.y = std::min(window.Length(), window.view) + part * region.height;
  }
  object.SetPosition(goal + way);
  PSpringPosition::Begin(object, goal, kSpring).onFinished = [landed](auto&) { landed(); };
  if (moveEffectStartCallback) moveEffectStartCallback(object, number);
}

void PUIWrapContent::Land(Item& item) {
  if (!std::exchange(item.flies, false)) return;
  PSpringPosition::PutDown(*item.object, GetItemPosByIndex(item.index));
  if (moveEffectFinishCallback && Has(item.index)) {
    moveEffectFinishCallback(*item.object, item.index);
  }
  if (--flying > 0) return;
  view->SetEnabled(true);
  if (groupBeforeStart) PSpringPosition::PutDown(*groupBeforeStart, GetItemPosByIndex(-1));
  PlaceEnds();
  After(0, [this] {  // the marker has landed by then, too
    if (!isReady || flying > 0) return;
    PanelSpring::IsRunning(view->GetObject()) ? ShowLength() : KeepInBounds();
  });
}

void PUIWrapContent::StopFlights() {
  for (Item& item : items) {
    if (!std::exchange(item.flies, false) || !item.object) continue;
    PSpringPosition::PutDown(*item.object, GetItemPosByIndex(item.index));
  }
  if (std::exchange(flying, 0) > 0) view->SetEnabled(true);
}

}  // namespace game
