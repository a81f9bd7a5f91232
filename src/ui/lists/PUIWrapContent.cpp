/*
 * Shows a long list with a few items that change places and are filled anew. A reset defers
 * LayOut, which measures the view, collects or copies items, places and fills them, and then
 * scrolls the view to its start. The measuring has to come first, since ListWindow and the corner
 * are what each place is worked out from. Later changes of maxNum go through RefreshList, which
 * fills the existing items again and keeps the scroll position where it can.
 */
#include "ui/lists/PUIWrapContent.h"

#include "engine/base/Log.h"
#include "engine/input/Pointer.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "ui/buttons/ClickSound.h"
#include "ui/lists/ListInlay.h"
#include "ui/motion/PSpringPosition.h"

namespace game {
namespace {

constexpr float kCentredMomentum = 0.7f;  // lists that centre their entries coast less far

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
  // Stays false until LayOut is through; RefreshList does nothing meanwhile, and Enabled schedules
  // the layout again. It starts out as true, so a list that nobody has reset is not built just
  // because it appears.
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
  // A place too near the end is pulled back until the view is full. With slots of 100, a view of
  // 380 without soft edges and 10 entries, 8 becomes 6.2; the 5 items then begin with entry 5 and
  // reach to the last one. Lists that centre take a whole entry instead.
  if (wrapContent) first = autoCenter ? float(window.Nearest(first)) : window.Clamped(first);
  PlaceEnds();
  PlaceItems(wrapContent ? window.FirstItem(Start() / window.slot) : 0);
  // After the filling, so that tap boxes which a fill has added can drag the list, too.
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
  // Subscribing again at each layout would run the handlers several times for one move.
  if (found == view) return true;
  view = found;
  panel = view->Get<Panel>();
  On(view->moved, [this] { ViewMoved(); });
  On(view->dragFinished, [this] { OnPressUp(); });
  return true;
}

void PUIWrapContent::Measure() {
  // Taken at the first layout and then kept. Read again later, it would include what has been
  // scrolled since, and that place would count as zero.
  if (!baseOffset) baseOffset = panel->ClipOffset();
  const Rect region = panel->FinalRegion();
  const Vector2 softness = panel->ClipSoftness();
  const bool across = IsHorizontal();
  window.slot = std::max(across ? itemSize.x : itemSize.y, 1.0f);
  window.view = across ? region.width : region.height;
  window.edge = across ? softness.x : softness.y;
  window.count = maxNum;

  // The region is centred on its x and y. Taking off the present scroll and going half its size
  // left and up gives the corner of the unscrolled view: a region of 556 by 380 around 0 without
  // softness begins at (-278, 190). The loop then turns this into the coordinates in which the
  // items are placed.
  corner = Vector2(region.x, region.y) - panel->ClipOffset() + *baseOffset +
           Vector2(softness.x - region.width / 2, region.height / 2 - softness.y);
  for (Ref<Object> at = GetObject(); at && at != panel->GetObject(); at = at->Parent()) {
    corner -= Vector2(at->Position());
  }
}

// Markers and groups may be children of the list as well. They must not serve as the template, be
// counted as items or be recycled.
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
    // A known child keeps its record, whose flags stop Wire from subscribing to it a second time.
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

  // Recycling leaves the children in another order than they are seen in. PlaceItems hands out
  // rising indices, so items are put in order of place first; y points up, hence its sign is
  // turned.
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
  // Without callbacks the flag stays unset, so that a later layout can still wire the item once
  // one has been set.
  if (item.hearsClicks || (!clickCallback && !pressCallback)) return;
  item.hearsClicks = true;
  ListenTo(*item.object);
}

void PUIWrapContent::ListenTo(Object& part) {
  for (const Ref<TapBox>& box : part.Below<TapBox>(Sweep::All)) {
    Object& object = box->GetObject();
    auto& events = PointerEvents::Of(object);
    if (clickCallback) {
      // The callback is looked up at the click, so one set later takes effect without wiring
      // again.
      events.onClick = [this, &object] {
        if (clickCallback) clickCallback(object);
      };
      AddClickSound(object);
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
  // An empty list has both ends at entry 0, which avoids a place before the start.
  place(spriteEnd, "ListEnd", std::max(maxNum - 1, 0));
  if (groupAfterEnd) PSpringPosition::PutDown(*groupAfterEnd, GetItemPosByIndex(maxNum));
}

void PUIWrapContent::PlaceItems(int from) {
  if (groupBeforeStart) {
    PSpringPosition::PutDown(*groupBeforeStart, GetItemPosByIndex(-1));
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
  // With slots of 100 and 380 in sight, entry 3 begins at 300, or at 350 - 190 = 160 when centred.
  // A group before the start moves entry 0 to -100, or to -240 when centred.
  if (autoCenter) return window.Centred(isAtGroup ? -1 : int(first));
  return isAtGroup ? -window.slot : first * window.slot;
}

void PUIWrapContent::PlaceView() {
  // A spring or momentum left from before would carry the view away from its new place.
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
    // Equals the scroll that centres the last entry: for 10 slots of 100 with 380 in sight, 1000 -
    // 240 = 760, as is 950 - 190.
    const float room = std::max(window.Length() - (window.slot + window.Seen()) / 2, 0.0f);
    view->restriction = IsHorizontal() ? Vector2(room, 0) : Vector2(0, room);
  }
  view->Remeasure();
  if (IsHorizontal() || autoCenter) return;
  const int groups = (groupBeforeStart ? 1 : 0) + (groupAfterEnd ? 1 : 0);
  // Negative once the list is longer than the view, which makes the inlay hide its pictures. Two
  // entries of 96 in 380 leave 188, less 96 for each group.
  const float room = window.Seen() - window.Length() - window.slot * float(groups);
  GetObject().GetOrAttach<ListInlay>().Fill(*panel, room);
}

float PUIWrapContent::Scrolled() const {
  const Vector2 way = panel->ClipOffset() - *baseOffset;
  return IsHorizontal() ? way.x : -way.y;
}

Vector3 PUIWrapContent::PanelPlaceFor(float scrolled) const {
  // The view's object moves against the scrolling: from 100 to 300 it goes 200 to the left, or 200
  // up in a vertical list.
  const float way = scrolled - Scrolled();
  return view->GetObject().Position() + (IsHorizontal() ? Vector3(-way, 0, 0) : Vector3(0, way, 0));
}

// --- Filling

void PUIWrapContent::Fill(Item& item, int index) {
  // Kept even when out of range, so that a hidden item shows its entry as soon as maxNum has grown
  // and the list is refreshed.
  item.index = index;
  Object& object = *item.object;
  object.SetName(std::to_string(index));
  const bool shows = index >= 0 && index < maxNum;
  object.SetActive(shows);
  if (!shows || !updateItemCallback) return;
  // A callback may ask for a refresh; RefreshList sees this flag and waits, instead of filling
  // items from within a fill.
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
    // More entries than items need a new layout here, and this lets it begin where the list stands
    // now.
    first = Scrolled() / window.slot;
    return ResetWhenShown();
  }
  // ShowLength goes by this count, so it has to be current before the bounds are checked.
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
  // The new length has to be known before the view is asked how far it stands beyond its end, as
  // it may after entries were removed.
  ShowLength();
  const Vector2 beyondEnd = view->WayBack();
  if (beyondEnd == Vector2(0, 0)) return;
  PanelSpring::Begin(view->GetObject(), view->GetObject().Position() + Vector3(beyondEnd, 0));
}

void PUIWrapContent::RemoveItem(int index) {
  if (!Has(index)) return;
  // Just the number changes. Which entry has gone shows in the screen's data when the items are
  // filled again.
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
  // Null for an entry that is scrolled out of the items' reach. Has is needed since hidden items
  // keep indices past the end.
  const auto found = std::ranges::find(items, index, &Item::index);
  return found != items.end() && Has(index) ? found->object : nullptr;
}

void PUIWrapContent::Mark(int index, Vector3 beside) {
  marked = marker && Has(index) ? index : -1;
  if (!marker) return;
  marker->SetActive(marked >= 0);
  if (marked < 0) return;
  // The place is in the list's coordinates, so the marker has to be its child before it is put
  // down.
  marker->PutUnder(GetObject());
  PSpringPosition::PutDown(*marker, GetItemPosByIndex(marked) + beside);
}

float PUIWrapContent::Place() const { return view ? Scrolled() / window.slot : 0; }

int PUIWrapContent::From() const {
  // Items past the end do not count, as their index is not below maxNum.
  int from = maxNum;
  for (const Item& item : items) from = std::min(from, item.index);
  return from == maxNum ? 0 : from;
}

}  // namespace game
