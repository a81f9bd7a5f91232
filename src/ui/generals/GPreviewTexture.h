#pragma once
#include "engine/draw/cameras/Camera.h"
#include "ui/generals/GeneralView.h"

namespace game {

/// A general in the picture widget of its object. He stands apart from the screen, before a camera
/// of his own. Both rest while the picture is hidden.
class GPreviewTexture final : public GeneralView {
 public:
  GPreviewTexture() : GeneralView(15) {}

  void SetGViewCameraPos(Vector3 position);

 protected:
  void Created() override;
  void Destroyed() override;
  void Enabled() override;
  void Disabled() override;
  void TakeIn(Object& figure) override;
  void ApplyAngle() override;
  void UpdateSize() override;

 private:
  Ref<Object> container;
  Ref<Camera> viewCamera;
  float pictureHeight = 0;
};

}  // namespace game
