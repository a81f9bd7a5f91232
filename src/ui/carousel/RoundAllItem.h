#pragma once
#include "engine/input/Pointer.h"

namespace game {
using namespace engine;

enum class SlideDirection { StartToEnd, EndToStart };  // the first item is the upper, the lower one
enum class SlideAxis { AxisX, AxisY };                 // drags to the side or up turn the arc

/// Things to choose from on an arc, such as the goddesses: a drag turns them, the one nearest to
/// the middle is chosen and grows. What is turned past one end comes back at the other.
class RoundAllItem final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  Ref<Object> itemPrefab;
  float r = 1;
  int skewingAngle = 5;                   // from the beginning of the arc to the first item
  float startAngle = -90, endAngle = 90;  // degrees: right of the middle is 0
  float axisRate = 5;                     // units of a drag for each degree
  SlideDirection slideDirection = SlideDirection::StartToEnd;
  SlideAxis slideAxis = SlideAxis::AxisY;

  std::function<void(Object& item, int index)> onItemCallBack;       // fills an item
  std::function<void(Object& item, int index)> onClickItemCallBack;  // the player has chosen one

  /// Makes so many items in place of those before, and chooses one without a word.
  void SetData(int count);
  void updateClickMove(int index);  // chooses one
  int SelectedIndex() const { return chosen ? chosen->index : -1; }
  Ref<Object> ItemOf(int index) const;

  void Drag(Vector2 way);
  void Press(bool down);

 protected:
  void Frame() override;

 private:
  struct Item {
    Ref<Object> object;
    int index = 0;
    float angle = 0;
    Vector3 goal{0};
    float speed = 0;  // part of the way to its goal that it goes in each frame
  };

  int Axis() const { return slideAxis == SlideAxis::AxisX ? 0 : 1; }
  float Sign() const { return slideDirection == SlideDirection::StartToEnd ? -1 : 1; }
  Vector3 PlaceAt(float angle) const;
  void Turn(Item& item, float degrees) const;
  void SnapToSlots(bool glides);
  void ChooseNearest();
  void Choose(Item& item);

  std::vector<Item> items;
  Item* chosen = nullptr;
  bool reports = false;  // choices of the player are told, the first one is not
  bool isGliding = false, draggedForward = false;
};

/// A background that turns the arc as its items do.
class RoundDrag final : public Component, public PointerListener {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("rai", &RoundDrag::rai); }
  Ref<RoundAllItem> rai;

  void Pressed(bool down) override {
    if (rai && !down) rai->Press(false);
  }
  void Dragged(Vector2 way) override {
    if (rai) rai->Drag(way);
  }
  bool TakesDrags() const override { return true; }
};

}  // namespace game
