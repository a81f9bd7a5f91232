#include "ui/lists/PUIWrapContent.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/DragScroll.h"
#include "engine/widgets/PanelSpring.h"
#include "ui/lists/ListInlay.h"
#include "ui/motion/PSpringPosition.h"

namespace game {
namespace {

constexpr float kSpring = 10;             // of items that fly in, and of the view
constexpr float kCentredMomentum = 0.7f;  // lists that centre their entries coast less far
constexpr float kLookAhead = 0.05f;       // of the way that the view would still have coasted

/// Puts something in its place, where no spring of its fly-in draws it away again.
void PutDown(Object& object, Vector3 place) {
  if (const auto spring = object.Get<PSpringPosition>()) spring->SetEnabled(false);
  object.SetPosition(place);
}

}  // namespace

void PUIWrapContent::DescribeFields(engine::Fields& fields) {
  fields.Add("itemSize", &PUIWrapContent::itemSize)
      .Add("cullContent", &PUIWrapContent::cullContent)
      .Add("autoCenter", &PUIWrapContent::autoCenter)
      .Add("clickItemCenter", &PUIWrapContent::clickItemCenter)
      .Add("resetOnStart", &PUIWrapContent::resetOnStart)
      .Add("nextPageThreshold", &PUIWrapContent::nextPageThreshold)
      .Add("spriteStart", &PUIWrapContent::spriteStart)
      .Add("spriteEnd", &PUIWrapContent::spriteEnd)
      .Add("groupBeforeStart", &PUIWrapContent::groupBeforeStart)
      .Add("groupAfterEnd", &PUIWrapContent::groupAfterEnd)
      .Add("marker", &PUIWrapContent::marker);
}

// --- Building the list

void PUIWrapContent::Reset(bool moveEffect) {
  if (GetObject().IsActiveInTree()) ResetWhenShown(moveEffect);
}

void PUIWrapContent::ResetWhenShown(bool moveEffect) {
  isReady = false;
  withEffect = moveEffect;
  layout = After(0, [this] { LayOut(); });
}

void PUIWrapContent::Created() {
  // Until there are entries to show, nobody sees the template.
  for (const Ref<Object>& child : GetObject().Children()) child->SetActive(false);
}

void PUIWrapContent::Enabled() {
  // It was hidden before it could be built.
  if (!isReady) layout = After(0, [this] { LayOut(); });
}

void PUIWrapContent::FirstFrame() {
  if (resetOnStart) Reset(true);
}

void PUIWrapContent::LayOut() {
  if (!GetObject().IsActiveInTree() || !FindView()) return;
  StopFlights();
  Measure();
  TakeItems(wrapContent ? window.Items() : maxNum);
  if (wrapContent) first = autoCenter ? float(window.Nearest(first)) : window.Clamped(first);
  PlaceEnds();
  PlaceItems(wrapContent ? window.FirstItem(Start() / window.slot) : 0);
  LetItemsScroll();
  PlaceView();
  if (withEffect) FlyIn();
  isReady = true;
}

bool PUIWrapContent::FindView() {
  const Ref<ScrollView> found = GetObject().Nearest<ScrollView>();
  if (!found || found->way == ScrollWay::Both || !found->Get<Panel>()) {
    Log::Error(Describe() + " needs a panel with a scroll view above it that moves one way");
    return false;
  }
  if (found == view) return true;
  view = found;
  panel = view->Get<Panel>();
  On(view->moved, [this] { ViewMoved(); });
  On(view->dragFinished, [this] { OnPressUp(); });
  return true;
}

void PUIWrapContent::Measure() {
  if (!baseOffset) baseOffset = panel->ClipOffset();
  const Rect region = panel->FinalRegion();
  const Vector2 softness = panel->ClipSoftness();
  const bool across = IsHorizontal();
  window.slot = std::max(across ? itemSize.x : itemSize.y, 1.0f);
  window.view = across ? region.width : region.height;
  window.edge = across ? softness.x : softness.y;
  window.count = maxNum;

  corner = Vector2(region.x, region.y) - panel->ClipOffset() + *baseOffset +
           Vector2(softness.x - region.width / 2, region.height / 2 - softness.y);
  for (Ref<Object> at = GetObject(); at && at != panel->GetObject(); at = at->Parent()) {
    corner -= Vector2(at->Position());
  }
}

bool PUIWrapContent::IsMarker(const Object& child) const {
  const auto is = [&](const auto& marker) { return marker && &child == marker; };
  return is(groupBeforeStart.Get()) || is(groupAfterEnd.Get()) || is(marker.Get()) ||
         is(spriteStart ? &spriteStart->GetObject() : nullptr) ||
         is(spriteEnd ? &spriteEnd->GetObject() : nullptr);
}

Ref<Object> PUIWrapContent::Template() const {
  for (const Ref<Object>& child : GetObject().Children()) {
    if (!IsMarker(*child)) return child;
  }
  return {};
}

void PUIWrapContent::TakeItems(int wanted) {
  std::vector<Item> before = std::exchange(items, {});
  for (const Ref<Object>& child : GetObject().Children()) {
    if (IsMarker(*child)) continue;
    const auto known = std::ranges::find(before, child, &Item::object);
    items.push_back(known == before.end() ? Item{.object = child} : std::move(*known));
  }
  if (items.empty()) return;
  const Ref<Object> model = items[0].object;
  if (int(items.size()) < wanted) model->SetActive(false);
  if (!wrapContent) stencil.Keep(*model);
  while (int(items.size()) < wanted) {
    items.push_back({.object = wrapContent ? model->Copy() : stencil.CopyInto(GetObject())});
  }

  std::ranges::stable_sort(items, {}, [this](const Item& item) {
    const Vector3 at = item.object->Position();
    return IsHorizontal() ? at.x : -at.y;
  });
  for (Item& item : items) Wire(item);
}

void PUIWrapContent::Wire(Item& item) {
  if (clickItemCenter && !item.centresOnClick) {
    item.centresOnClick = true;
    On(PointerEvents::Of(*item.object).click,
       [this, object = item.object] { CenterOn(GetIndex(*object)); });
  }
  if (item.hearsClicks || (!clickCallback && !pressCallback)) return;
  item.hearsClicks = true;
  ListenTo(*item.object);
}

void PUIWrapContent::ListenTo(Object& part) {
  for (const Ref<TapBox>& box : part.Below<TapBox>(Sweep::All)) {
    Object& object = box->GetObject();
    auto& events = PointerEvents::Of(object);
    if (clickCallback) {
      events.onClick = [this, &object] {
        if (clickCallback) clickCallback(object);
      };
    }
    if (pressCallback && HearsPresses()) {
      events.onPress = [this, &object](bool down) {
        if (pressCallback) pressCallback(object, down);
      };
    }
  }
}

void PUIWrapContent::LetItemsScroll() {
  for (const Item& item : items) {
    for (const Ref<TapBox>& box : item.object->Below<TapBox>(Sweep::All)) {
      box->GetObject().GetOrAttach<DragScroll>();
    }
  }
}

// --- Places

Vector3 PUIWrapContent::PlaceAt(float along) const {
  return IsHorizontal() ? Vector3(corner.x + along, 0, 0) : Vector3(0, corner.y - along, 0);
}

void PUIWrapContent::PlaceEnds() {
  const auto place = [this](Ref<Sprite>& sprite, const char* name, int index) {
    // Nothing is seen of it, but the scroll view learns how long the list is.
    if (!sprite) sprite = Object::Make(name, GetObject()).Attach<Sprite>();
    sprite->SetSizeOf(itemSize);
    sprite->GetObject().SetPosition(GetItemPosByIndex(index));
    sprite->GetObject().SetActive(true);
  };
  place(spriteStart, "ListStart", 0);
  place(spriteEnd, "ListEnd", std::max(maxNum - 1, 0));
  if (groupAfterEnd) PutDown(*groupAfterEnd, GetItemPosByIndex(maxNum));
}

void PUIWrapContent::PlaceItems(int from) {
  if (groupBeforeStart) {
    PutDown(*groupBeforeStart, GetItemPosByIndex(-1));
    groupBeforeStart->SetActive(true);
  }
  for (Item& item : items) {
    item.object->SetPosition(GetItemPosByIndex(from));
    Fill(item, from++);
  }
  if (groupAfterEnd) groupAfterEnd->SetActive(true);
}

/// How far it is scrolled when it is shown. What stands before the first entry comes into sight
/// with it.
float PUIWrapContent::Start() const {
  const bool isAtGroup = first <= 0 && groupBeforeStart;
  if (autoCenter) return window.Centred(isAtGroup ? -1 : int(first));
  return isAtGroup ? -window.slot : first * window.slot;
}

void PUIWrapContent::PlaceView() {
  PanelSpring::Stop(view->GetObject());
  view->SetMomentum({0, 0});
  MovePanel(view->GetObject(), PanelPlaceFor(Start()));
  view->disableDragIfFits = disableDragIfFits;
  if (autoCenter) view->wheelStep = window.slot;
  view->momentumAmount = momentumAmount * (autoCenter ? kCentredMomentum : 1);
  ShowLength();
}

void PUIWrapContent::ShowLength() {
  if (autoCenter) {  // the first and the last entry can be brought to the middle, too
    const float room = std::max(window.Length() - (window.slot + window.Seen()) / 2, 0.0f);
    view->restriction = IsHorizontal() ? Vector2(room, 0) : Vector2(0, room);
  }
  view->Remeasure();
  if (IsHorizontal() || autoCenter) return;
  const int groups = (groupBeforeStart ? 1 : 0) + (groupAfterEnd ? 1 : 0);
  const float room = window.Seen() - window.Length() - window.slot * float(groups);
  GetObject().GetOrAttach<ListInlay>().Fill(*panel, room);
}

float PUIWrapContent::Scrolled() const {
  const Vector2 way = panel->ClipOffset() - *baseOffset;
  return IsHorizontal() ? way.x : -way.y;
}

Vector3 PUIWrapContent::PanelPlaceFor(float scrolled) const {
  const float way = scrolled - Scrolled();
  return view->GetObject().Position() + (IsHorizontal() ? Vector3(-way, 0, 0) : Vector3(0, way, 0));
}

// --- Filling

void PUIWrapContent::Fill(Item& item, int index) {
  item.index = index;
  Object& object = *item.object;
  object.SetName(std::to_string(index));
  const bool shows = index >= 0 && index < maxNum;
  object.SetActive(shows);
  if (!shows || !updateItemCallback) return;
  isFilling = true;
  Guarded([&] { updateItemCallback(object, index); }, [&] { return object.Path(); });
  isFilling = false;
}

void PUIWrapContent::RefreshList() {
  if (isFilling) {
    After(0, [this] { RefreshList(); });
    return;
  }
  if (!isReady || items.empty()) return;  // it is about to be filled anyway, or was never shown
  if (!wrapContent && int(items.size()) < maxNum) {
    first = Scrolled() / window.slot;
    return ResetWhenShown();
  }
  window.count = maxNum;
  for (Item& item : items) Fill(item, item.index);
  PlaceEnds();
  for (Item& item : items) {
    if (!item.object->IsActive()) Land(item);  // hidden, it would never arrive
  }
  if (wrapContent) Recycle();
  if (flying == 0) KeepInBounds();  // items in flight would count as length
}

void PUIWrapContent::KeepInBounds() {
  ShowLength();
  const Vector2 beyondEnd = view->WayBack();
  if (beyondEnd == Vector2(0, 0)) return;
  PanelSpring::Begin(view->GetObject(), view->GetObject().Position() + Vector3(beyondEnd, 0));
}

void PUIWrapContent::RemoveItem(int index) {
  if (!Has(index)) return;
  --maxNum;
  RefreshList();
}

void PUIWrapContent::InsertItem(int index) {
  if (Has(index)) AppentItem();
}

void PUIWrapContent::AppentItem() {
  ++maxNum;
  RefreshList();
}

void PUIWrapContent::RemoveAllItem() {
  maxNum = 0;
  RefreshList();
}

int PUIWrapContent::GetIndex(const Object& object) const {
  for (const Item& item : items) {
    if (item.object && object.IsBelow(*item.object)) return item.index;
  }
  return -1;
}

Ref<Object> PUIWrapContent::ItemOf(int index) const {
  const auto found = std::ranges::find(items, index, &Item::index);
  return found != items.end() && Has(index) ? found->object : nullptr;
}

void PUIWrapContent::Mark(int index, Vector3 beside) {
  marked = marker && Has(index) ? index : -1;
  if (!marker) return;
  marker->SetActive(marked >= 0);
  if (marked < 0) return;
  marker->PutUnder(GetObject());
  PutDown(*marker, GetItemPosByIndex(marked) + beside);
}

float PUIWrapContent::Place() const { return view ? Scrolled() / window.slot : 0; }

int PUIWrapContent::From() const {
  int from = maxNum;
  for (const Item& item : items) from = std::min(from, item.index);
  return from == maxNum ? 0 : from;
}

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
  PutDown(*item.object, GetItemPosByIndex(item.index));
  if (moveEffectFinishCallback && Has(item.index)) {
    moveEffectFinishCallback(*item.object, item.index);
  }
  if (--flying > 0) return;
  view->SetEnabled(true);
  if (groupBeforeStart) PutDown(*groupBeforeStart, GetItemPosByIndex(-1));
  PlaceEnds();
  After(0, [this] {  // the marker has landed by then, too
    if (!isReady || flying > 0) return;
    PanelSpring::IsRunning(view->GetObject()) ? ShowLength() : KeepInBounds();
  });
}

void PUIWrapContent::StopFlights() {
  for (Item& item : items) {
    if (!std::exchange(item.flies, false) || !item.object) continue;
    PutDown(*item.object, GetItemPosByIndex(item.index));
  }
  if (std::exchange(flying, 0) > 0) view->SetEnabled(true);
}

}  // namespace game
