#pragma once
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {

using namespace engine;

/// Stands on the parent of a scroll view's items. After each drag the nearest one springs to the
/// middle.
class UICenterOnChildBySpring final : public Centring {
 public:
  static void DescribeFields(engine::Fields& fields);

  float springStrength = 8;
  float nextPageThreshold = 0;  // a longer swipe always goes on to a neighbour; 0 = off
  std::function<void()> onFinished;
  std::function<void(Ref<Object> item)> onCenter;

  Ref<Object> centeredObject() const { return centered; }
  void Recenter();
  void CenterOn(Ref<Object> item);
  void Coasting(ScrollView& view) override;

 private:
  void FirstFrame() override { Recenter(); }
  void Enabled() override;
  void Disabled() override;
  bool FindView();
  Vector3 Middle() const;
  Ref<Object> PagedFrom(Ref<Object> nearest) const;

  Ref<ScrollView> view;
  Ref<Object> centered;
  bool isSwipe = false;  // a finger began the last drag, not the wheel
};

}  // namespace game
