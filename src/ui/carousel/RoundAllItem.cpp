/*
 * Arranges copies of a prefab on an arc and keeps the one nearest to its middle chosen. Each
 * item's angle is the truth: Turn changes it and wraps it at the ends, and PlaceAt makes a
 * position of it. A drag turns all items, a release shifts them back into slots through
 * SnapToSlots, and Frame then glides the objects to their goals. A click turns the arc so that its
 * item takes the place of the chosen one, without a glide.
 */
#include "ui/carousel/RoundAllItem.h"

#include "engine/base/Log.h"
#include "engine/motion/Tween.h"

namespace engine {

template <>
struct EnumNames<game::SlideDirection> {
  static constexpr std::string_view names[] = {"StartToEnd", "EndToStart"};
};
template <>
struct EnumNames<game::SlideAxis> {
  static constexpr std::string_view names[] = {"AxisX", "AxisY"};
};

}  // namespace engine

namespace game {
namespace {

// An absolute scale: that of the prefab is not multiplied in.
constexpr float kChosenScale = 1.17f;
constexpr float kGlide = 0.1f;  // part of the way to its slot that an item goes in each frame
constexpr float kGlideAfterJump = 0.15f;
constexpr float kJump = 200;  // an item that has further to go changes ends
constexpr float kJumpLead = 0.2f;

}  // namespace

void RoundAllItem::DescribeFields(engine::Fields& fields) {
  fields.Add("itemPrefab", &RoundAllItem::itemPrefab)
      .Add("r", &RoundAllItem::r)
      .Add("skewingAngle", &RoundAllItem::skewingAngle)
      .Add("startAngle", &RoundAllItem::startAngle)
      .Add("endAngle", &RoundAllItem::endAngle)
      .Add("axisRate", &RoundAllItem::axisRate)
      .Add("slideDirection", &RoundAllItem::slideDirection)
      .Add("slideAxis", &RoundAllItem::slideAxis);
}

void RoundAllItem::SetData(int count) {
  for (const Item& item : items) {
    if (item.object) item.object->Destroy();
  }
  items.clear();
  // Points into items, so it has to go with them. The next choice waits until the list is
  // complete, since a growing vector may move its elements; the handlers below hold an index for
  // the same reason.
  chosen = nullptr;
  reports = false;
  if (!itemPrefab) return;
  for (int i = 0; i < count; ++i) {
    Object& object = itemPrefab->Copy();
    // The last index goes first, so that index 0 has a neighbour before it. Five items on the
    // default arc have the order 4, 0, 1, 2, 3 at -85, -49, -13, 23 and 59 degrees, and index 1 is
    // chosen.
    const int index = i == 0 ? count - 1 : i - 1;
    const float angle =
        startAngle + float(skewingAngle) + float(i) * (endAngle - startAngle) / float(count);
    object.SetName(std::to_string(index));
    object.SetActive(true);
    object.SetPosition(PlaceAt(angle));
    items.push_back({object, index, angle});

    auto& events = PointerEvents::Of(object);
    events.onClick = [this, index] {
      Log::Write(std::to_string(index));
      updateClickMove(index);
    };
    events.onDrag = [this](Vector2 way) { Drag(way); };
    events.onPress = [this](bool down) {
      if (!down) Press(false);
    };
    if (onItemCallBack) onItemCallBack(object, index);
  }
  ChooseNearest();
}

Ref<Object> RoundAllItem::ItemOf(int index) const {
  const auto found = std::ranges::find(items, index, &Item::index);
  return found == items.end() ? nullptr : found->object;
}

// --- Turning

Vector3 RoundAllItem::PlaceAt(float angle) const {
  const float radians = glm::radians(angle);

  const Vector3 middle = itemPrefab->Parent() == &GetObject() ? Vector3(0) : GetObject().Position();
  // For StartToEnd the sign turns y around: -85 degrees lies near the top and 59 below the middle.
  return middle + Vector3(r * std::cos(radians), r * Sign() * std::sin(radians), 0);
}

// Wraps at the ends of the arc: 59 + 36 = 95 becomes -85 on a range of 180. An item that wraps is
// handed to onItemCallBack to be filled again. Without a positive range nothing wraps, as the
// loops would not end.
void RoundAllItem::Turn(Item& item, float degrees) const {
  const float range = endAngle - startAngle;
  const float turned = item.angle += degrees;
  while (range > 0 && item.angle > endAngle) item.angle -= range;
  while (range > 0 && item.angle < startAngle) item.angle += range;
  const bool hasChangedEnds = item.angle != turned;
  if (hasChangedEnds && item.object && onItemCallBack) onItemCallBack(*item.object, item.index);
}

void RoundAllItem::Drag(Vector2 way) {
  reports = true;
  // Otherwise Frame would go on pulling the items to their old goals.
  isGliding = false;
  draggedForward = way[Axis()] > 0;
  for (Item& item : items) {
    if (item.object) item.object->SetPosition(PlaceAt(item.angle));  // one move behind its angle
    Turn(item, (slideAxis == SlideAxis::AxisX ? way.x : -way.y) / axisRate);
  }
}

void RoundAllItem::Press(bool down) {
  reports = true;
  SnapToSlots(!down);
  ChooseNearest();
}

// Turns all items so that the one with the lowest angle comes to the first slot, which need not be
// the nearest way. After a drag by -10 degrees, five items stand at -59, -23, 13, 49 and 85; an
// offset of -26 brings them back to -85, -49, -13, 23 and 59.
void RoundAllItem::SnapToSlots(bool glides) {
  if (items.empty()) return;
  const float lowest = std::ranges::min(items, {}, &Item::angle).angle;
  const float offset = startAngle + float(skewingAngle) - lowest;
  for (Item& item : items) {
    if (!item.object) continue;
    Turn(item, offset);
    item.goal = PlaceAt(item.angle);
    item.speed = kGlide;
    if (!glides) {
      item.object->SetPosition(item.goal);
      continue;
    }
    // What changes from one end of the arc to the other does not fly across.
    Vector3 at = item.object->Position();
    const float way = item.goal[Axis()] - at[Axis()];
    // Only a long way against the direction of the drag counts as a change of ends: after a
    // forward drag -350 jumps, while 350 glides.
    if (draggedForward ? way >= -kJump : way <= kJump) continue;
    at[Axis()] = item.goal[Axis()];
    at[1 - Axis()] += Sign() * kJumpLead;
    item.object->SetPosition(at);
    item.speed = kGlideAfterJump;
  }
  isGliding = glides;
}

void RoundAllItem::Frame() {
  if (!isGliding) return;
  isGliding = false;
  for (const Item& item : items) {
    if (!item.object || SamePoint(item.object->Position(), item.goal)) continue;
    // Covers a share of what is left, so steps shrink: at 0.1 an item 100 away moves 10, then 9,
    // then 8.1. The gliding ends when no item had to be moved.
    item.object->SetPosition(glm::mix(item.object->Position(), item.goal, item.speed));
    isGliding = true;
  }
}

// --- Choosing

void RoundAllItem::ChooseNearest() {
  if (items.empty()) return;
  const float middle = (startAngle + endAngle) / 2;
  Choose(*std::ranges::min_element(
      items, {}, [=](const Item& item) { return std::abs(item.angle - middle); }));
}

void RoundAllItem::Choose(Item& item) {
  if (chosen == &item) return;
  const Vector3 plain = itemPrefab->Scale();
  if (chosen && chosen->object) Tween::Grow(*chosen->object, plain);
  // Set before the callback, so that SelectedIndex already tells the new item there.
  chosen = &item;
  Tween::Grow(*item.object, Vector3(kChosenScale));
  if (reports && onClickItemCallBack) onClickItemCallBack(*item.object, item.index);
}

void RoundAllItem::updateClickMove(int index) {
  reports = true;
  const auto found = std::ranges::find(items, index, &Item::index);
  if (found == items.end() || &*found == chosen) return;
  // An item was found, so the list is not empty and SetData has chosen one. From -13 to a clicked
  // item at 23 the way is -36, one slot back.
  const float way = chosen->angle - found->angle;
  for (Item& item : items) Turn(item, way);
  // Turn has changed only the angles; this puts the objects in place and leaves found valid, as
  // the list keeps its length.
  SnapToSlots(false);
  Choose(*found);
}

}  // namespace game
