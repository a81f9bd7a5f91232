#pragma once
#include <functional>

#include "engine/objects/Component.h"

namespace game {
using namespace engine;

class CarouselCenterOnChild;

/// A wheel of items, seen from its side: the one in front is the chosen one. What is turned away
/// over the top comes back at the bottom, so that the front half is always full.
class CyclicCarousel3D final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  int NeedNum = 0;  // items that the wheel needs; copies of the first one fill it up
  float radius = 330;
  float firstAngel = 30;            // degrees from item to item
  bool ClickCenterOnObject = true;  // an item that is clicked comes to the front
  bool sortOnAwake = true;
  float circleCoef = 140;  // way along the rim for a drag over half the screen's height
  std::function<void(Object& item, int index)> onInitializeItem;

  void Play();             // lays the wheel out and fills it
  void RefreshList();      // fills it again
  void Move(float along);  // turns it by a way along the rim; upward is positive
  void MoveRelative(Vector3 way) { Move(way.y * circleCoef); }
  void moveOneDistance(int slots, int slotsInAll);

  int GetClosestToCenterIndex() const;
  /// How far the wheel has to be moved for its items to stand in their slots.
  Vector3 GetDistanceForCenteringIndex() const;

  int Count() const { return int(items.size()); }
  Ref<Object> GetObjectByIndex(int index) const;
  int GetIndexByObject(const Object& object) const;

 protected:
  void Created() override;

 private:
  struct Item {
    Ref<Object> object;
    float angle = 0;  // degrees up from the front
  };
  void Place(const Item& item) const;
  void Turn(float along);

  std::vector<Item> items;
  float shift = 0;  // along the rim, since the items last stood in their slots
};

}  // namespace game
