/*
 * Lays items out on a circle and turns them all by a way along its rim. Play collects the children
 * once and gives each an angle; from then on Turn changes the angles and Place derives the
 * positions from them. Move also keeps in shift how far the wheel stands from its slots, and
 * GetDistanceForCenteringIndex answers with the way to a slot in the units that MoveRelative
 * takes.
 */
#include "ui/carousel/CyclicCarousel3D.h"

#include "engine/input/Pointer.h"
#include "ui/carousel/CarouselCenterOnChild.h"

namespace game {
namespace {

constexpr float kPi = 3.14159265f;
constexpr float kFront = 75;  // degrees to each side of the front at which items change ends
constexpr int kInFront = 2;   // the item that begins in front
constexpr int kOnRim = 6;     // more items wait aside until the wheel is turned
constexpr Vector3 kAside{-100, -140, 0};

float Degrees(float radians) { return radians * 180 / kPi; }
float Radians(float degrees) { return degrees * kPi / 180; }

}  // namespace

void CyclicCarousel3D::DescribeFields(engine::Fields& fields) {
  fields.Add("NeedNum", &CyclicCarousel3D::NeedNum)
      .Add("radius", &CyclicCarousel3D::radius)
      .Add("firstAngel", &CyclicCarousel3D::firstAngel)
      .Add("ClickCenterOnObject", &CyclicCarousel3D::ClickCenterOnObject)
      .Add("sortOnAwake", &CyclicCarousel3D::sortOnAwake)
      .Add("circleCoef", &CyclicCarousel3D::circleCoef);
}

void CyclicCarousel3D::Created() {
  if (sortOnAwake) Play();
}

// A second call only lays the items out again: children are taken up, named and given their click
// handlers just while the list is empty.
void CyclicCarousel3D::Play() {
  if (items.empty()) {
    const Ref<Object> first = GetObject().Child(0);
    if (first && GetObject().ChildCount() < NeedNum) first->SetActive(true);
    while (first && GetObject().ChildCount() < NeedNum) first->Copy();
    for (const Ref<Object>& child : GetObject().Children()) {
      child->SetName(std::to_string(items.size()));
      items.push_back({child});
      if (!ClickCenterOnObject) continue;
      On(PointerEvents::Of(*child).click, [this, child] {
        if (const auto settling = Get<CarouselCenterOnChild>()) settling->CenterOn(*child);
      });
    }
  }
  shift = 0;
  for (int i = 0; i < Count(); ++i) {
    Item& item = items[size_t(i)];
    // At 30 degrees from item to item the first five stand at 60, 30, 0, -30 and -60.
    item.angle = float(kInFront - i) * firstAngel;
    Place(item);
    if (i >= kOnRim) item.object->SetPosition(kAside);
  }
  RefreshList();
}

void CyclicCarousel3D::RefreshList() {
  if (!onInitializeItem) return;
  for (int i = 0; i < Count(); ++i) {
    const Ref<Object>& object = items[size_t(i)].object;
    if (object && object->IsActive()) onInitializeItem(*object, i);
  }
}

void CyclicCarousel3D::Place(const Item& item) const {
  if (!item.object) return;
  const float angle = Radians(item.angle);
  item.object->SetPosition(
      {radius * std::cos(angle), radius * std::sin(angle), item.object->Position().z});
}

// On a radius of 330 a way of 172.8 is 30 degrees. An item at 60 then comes to 90, which the
// remainder by 150 makes -60.
void CyclicCarousel3D::Turn(float along) {
  const float degrees = Degrees(along / radius);
  for (Item& item : items) {
    // The front is a ring of its own: its upper end leads to its lower one.
    item.angle = std::remainder(item.angle + degrees, 2 * kFront);
    Place(item);
  }
}

void CyclicCarousel3D::Move(float along) {
  Turn(along);
  // Whole slots of 30 degrees drop out; what is left keeps the sign of its direction.
  shift = std::fmod(shift + along, radius * kPi / 6);
}

// Leaves shift as it was. With five slots in all, one slot is a sixth of the half circle, or 30
// degrees; from six on a fixed way is taken off for each slot.
void CyclicCarousel3D::moveOneDistance(int slots, int slotsInAll) {
  const float n = float(slots), arc = radius * n * kPi;
  if (slotsInAll >= 7) return Turn(arc / float(slotsInAll + 1) - 5 * n);
  if (slotsInAll == 6) return Turn(arc / 7 - 3 * n);
  Turn(arc / float(slotsInAll + 1));
}

int CyclicCarousel3D::GetClosestToCenterIndex() const {
  int nearest = 0;
  for (int i = 1; i < Count(); ++i) {
    // On a tie the later item wins. An empty wheel gives 0, for which GetObjectByIndex returns
    // null.
    if (std::abs(items[size_t(i)].angle) <= std::abs(items[size_t(nearest)].angle)) nearest = i;
  }
  return nearest;
}

Vector3 CyclicCarousel3D::GetDistanceForCenteringIndex() const {
  const float slot = radius * kPi / 6;
  // With slots of 172.8 a shift of 100 rounds up to a whole one: 72.8 remain, or 0.52 after the
  // division by circleCoef, which MoveRelative multiplies in again.
  return {0, (std::round(shift / slot) * slot - shift) / circleCoef, 0};
}

Ref<Object> CyclicCarousel3D::GetObjectByIndex(int index) const {
  return index >= 0 && index < Count() ? items[size_t(index)].object : nullptr;
}

int CyclicCarousel3D::GetIndexByObject(const Object& object) const {
  const auto found = std::ranges::find(items, Ref(const_cast<Object&>(object)), &Item::object);
  return found == items.end() ? -1 : int(found - items.begin());
}

}  // namespace game
