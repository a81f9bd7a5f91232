/*
 * Films a figure with a camera of its own and shows the result in the picture widget on the same
 * object. Created loads a container with the camera and connects its picture; the base class then
 * drives placing, tilting and sizing through the overrides. Without a camera those overrides do
 * nothing.
 */
#include "ui/generals/GPreviewTexture.h"

#include "app/assets/ResourceMgr.h"
#include "app/tools/Effects.h"
#include "battle/model/units/GModelInfo.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/PictureWidget.h"

namespace game {
namespace {

/// Deals out places that are so far apart that no camera sees another's general.
struct NextPlace {
  float x = 1000;
};
constexpr float kApart = 10;

}  // namespace

void GPreviewTexture::Created() {
  const Ref<PictureWidget> widget = Get<PictureWidget>();
  // The exchange returns the old place and stores the next: the first view stands at x 1000, the
  // second at 1010.
  container = ResourceMgr::CreateGameObject(
      "Public/Prefab/GPrevewTextureContainer", Engine::Get().Root3D(),
      {std::exchange(Service<NextPlace>().x, Service<NextPlace>().x + kApart), 0, 0});
  viewCamera = container ? container->FirstBelow<Camera>() : nullptr;
  if (viewCamera && widget) {
    pictureHeight = float(widget->Height());
    widget->SetPicture(viewCamera->DrawIntoPicture(widget->Width(), widget->Height()));
  }
  // This comes last because the base calls ApplyAngle, which needs the camera.
  GeneralView::Created();
}

void GPreviewTexture::Destroyed() {
  if (container) container->Destroy();
}

void GPreviewTexture::Enabled() {
  if (container) container->SetActive(true);
  GeneralView::Enabled();
}

void GPreviewTexture::Disabled() {
  GeneralView::Disabled();
  if (container) container->SetActive(false);
}

void GPreviewTexture::SetGViewCameraPos(Vector3 position) {
  if (viewCamera) viewCamera->GetObject().SetPosition(position);
}

void GPreviewTexture::TakeIn(Object& figure) {
  if (viewCamera) figure.PutUnder(*viewCamera->GetObject().Parent());
}

/// The place where he stands lies on the lower edge of the picture.
void GPreviewTexture::ApplyAngle() {
  if (!viewCamera) return;
  Object& eye = viewCamera->GetObject();
  eye.SetEuler({cameraAngle(), 0, 0});
  // Moving the camera along its own up axis by half the view puts the container's origin on the
  // lower edge. Untilted, with a half height of 2, it sees heights 0 to 4.
  eye.SetPosition(eye.Rotation() * Vector3(0, viewCamera->halfHeight, 0));
}

void GPreviewTexture::UpdateSize() {
  if (!viewCamera || pictureHeight <= 0) return;
  // A picture 400 high and a half height of 2 give 100 per model unit. A model 3 high would
  // measure 300; a maximum of 200 scales it to about 0.67. The minimum is applied last and wins a
  // conflict.
  const float unit = pictureHeight / (2 * viewCamera->halfHeight);
  float height = Model()->height * unit;
  if (maxHeight() >= 0) height = std::min(height, maxHeight());
  if (minHeight() >= 0) height = std::max(height, minHeight());
  Figure()->SetScale(height / unit / Model()->height);
  ResizeParticles(*Figure());
}

}  // namespace game
