#include "battle/field/BattleStage.h"

#include "app/start/ScreenDef.h"
#include "battle/field/BattleAssets.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/skins/Skin.h"

namespace game {

Object& BattleStage::MakeRoot() {
  Object& root = *Skin::Make("Game/Player/Battlefield/Battlefield", Engine::Get().Root3D());
  root.SetName("Battlefield");
  return root;
}

BattleStage::BattleStage(Object& root)
    : view(root.Attach<BattlefieldView>()),
      pool(Object::Make("gameObjectPool", root).Attach<BattlePool>()),
      assets(std::make_unique<BattleAssets>(pool)) {}

BattleStage::~BattleStage() = default;

void BattleStage::Created() {
  pool.stage = FightNode();
  cam = FightNode().Find("Camera")->Get<Camera>();
  hightLightCamera = FightNode().Find("hightLightCamera")->Get<Camera>();
  On(ScreenDef::OnResolutionChanged(), [this] { FitCameras(); });
  On(view.onMove, [this] { OnCameraMove(); });
  FitCameras();
  view.SetX(PlayerDef::BATTLE_CAMERA_WIDTH / 2);
}

Object& BattleStage::FightNode() const { return *Find("Battlefield3D"); }
Object& BattleStage::GroundNode() const { return *Find("BattlefieldGround"); }
Object& BattleStage::BgUIContainer() const { return *cam->Find("BgUIContainer"); }

// --- Cameras

void BattleStage::FitCameras() {
  cam->part = hightLightCamera->part = ScreenDef::CameraPixelRect();
}

void BattleStage::OnCameraMove() {
  Vector3 place = cam->GetObject().Position();
  place.x = view.x();
  cam->GetObject().SetPosition(place);
  hightLightCamera->GetObject().SetPosition(place);
}

Vector3 BattleStage::WorldToUI(Vector3 world) const {
  Vector3 point = Engine::Get().UiCamera().Get<Camera>()->ToWorld(cam->ToScreen(world));
  point.z = 0;
  return point;
}

void BattleStage::ShowCloseUp(bool shown) {
  Object& closeUp = hightLightCamera->GetObject();
  closeUp.SetActive(shown);
  if (shown) return;
  for (const Ref<Object>& object : FightNode().Descendants()) {
    if (object->RenderLayer() == SystemLayer::BattlefieldHighLight && !object->IsBelow(closeUp)) {
      object->SetRenderLayer(SystemLayer::Battlefield3D, false);
    }
  }
}

}  // namespace game
