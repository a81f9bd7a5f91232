#pragma once
#include "engine/widgets/Widget.h"
#include "ui/generals/GeneralView.h"

namespace game {

/// A general among the widgets of a screen, drawn at the depth of one of them. His feet stand on
/// the object's place. `LogicCommon::CreateGPreview` makes one.
class GPreview final : public GeneralView {
 public:
  GPreview() : GeneralView(8) {}

  float scale() const { return GetObject().Scale().x; }
  void SetScale(float value);
  int depth() const;
  void SetDepth(int value);

  /// He is drawn by the queue of his materials from then on, and no longer at a depth.
  void SetRenderQueue(int value);
  void SetShadowRenderQueue(int value);

  /// How high the area is in which he can be touched, for a name above his head.
  float boxColliderHeight() const;
  void UpdateColliderSize();

 protected:
  void Created() override;
  void TakeIn(Object& figure) override;
  void ApplyAngle() override;
  void UpdateSize() override;

 private:
  Ref<Widget> place;   // shows nothing; he is drawn right above it
  Ref<Object> ground;  // tilted toward the viewer
  bool byQueue = false;
};

}  // namespace game
