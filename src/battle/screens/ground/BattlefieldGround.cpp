/*
 * Stacks the layers of a battle's place and hands camera movement on to them. `Init` must come
 * before `StartFight`, which ties the built scenery to the fight: its events move the layers,
 * toggle the covers or bring in a second scenery. Camera steps go to the second scenery while it
 * has a root, else to the first. Both share one running total of the camera's way.
 */
#include "battle/screens/ground/BattlefieldGround.h"

#include "app/Toolkit.h"
#include "app/start/ScreenDef.h"
#include "battle/field/Battlefield3D.h"
#include "battle/field/BattlefieldView.h"
#include "engine/draw/cameras/Camera.h"
#include "ui/motion/TransparentFade.h"

namespace game {
namespace {

constexpr float kHalfView = PlayerDef::BATTLE_CAMERA_WIDTH / 2;
constexpr float kLayerGap = 5, kSecondSceneryZ = -90, kFadePerSecond = 0.5f;

/// Bounds the tiles that one view or one step can need.
bool CanBeTiled(const BGLayerDetailInfo& layer) {
  constexpr float kNarrowest = 0.1f, kFastest = 100;
  return layer.fixWidth >= kNarrowest && layer.maxIndex >= 1 && layer.speed <= kFastest;
}

}  // namespace

void BattlefieldGround::Init(int sceneId) {
  const auto camera = [this](const char* name) -> Ref<Camera> {
    const Ref<Object> object = Find(name);
    return object ? object->Get<Camera>() : nullptr;
  };
  camBack = camera("CameraBackGround");
  camFront = camera("CameraFrontGround");
  UpdateCameraChanged();
  On(ScreenDef::OnResolutionChanged(), [this] { UpdateCameraChanged(); });
  first = Build(sceneId, std::to_string(sceneId), true);
}

void BattlefieldGround::UpdateCameraChanged() {
  for (const Ref<Camera>& camera : {camBack, camFront}) {
    if (camera) camera->part = ScreenDef::CameraPixelRect();
  }
}

BattlefieldGround::Scenery BattlefieldGround::Build(int sceneId, std::string name, bool isFirst) {
  const BattleGroundInfo* place = BattleGroundInfoList::GetBattleGroundById(sceneId);
  if (!place) {
    Log::Error(Format("缺少战斗场景配置id:{0}", sceneId));
    return {};
  }
  Scenery scenery{sceneId, Object::Make(std::move(name), GetObject()), {}};
  scenery.root->SetPosition({0, 0, isFirst ? 0 : kSecondSceneryZ});
  float depth = 0;
  for (BGLayerDetailInfo layer : place->layers) {
    depth += kLayerGap;
    // The depth has grown already, so a layer that is left out keeps its gap: if the second of
    // three fails, the others stand at 5 and 15.
    if (!CanBeTiled(layer)) {
      Log::Error(Format("a layer of place {0} cannot be tiled", sceneId));
      continue;
    }
    // A negative speed becomes 0, so such a layer stands still. The loop works on a copy, which
    // leaves the shared place data as it was.
    layer.speed = std::max(layer.speed, 0.f);
    Object& object = Object::Make(NumberText(layer.speed), scenery.root);
    object.SetPosition({0, 0, depth});
    auto& tiles = *scenery.layers.emplace_back(object.Attach<BattlefieldLayer>());
    if (!isFirst) tiles.HideCover();  // it comes in during the fight
    tiles.Init(sceneId, layer);
  }
  return scenery;
}

void BattlefieldGround::StartFight(Battlefield3D& fight) {
  On(fight.view.onMove, [this, &view = fight.view] { OnCameraMove(view.x()); });
  On(fight.onCloseUp, [this](bool begins) { begins ? HideFront() : ShowFront(); });
  On(fight.onScene, [this](int sceneId) { CreateScene2(sceneId); });
  On(fight.onSceneEnd, [this] { FadeOutScene2(); });
  On(fight.BattleEvent.StateChange, [this](BattleState state) { OnStateChange(state); });
  // The view may have moved before the handler was bound, so the way up to now is made good here.
  OnCameraMove(fight.view.x());
}

void BattlefieldGround::OnStateChange(BattleState state) {
  for (const auto& layer : first.layers) {
    state == BattleState::Fighting ? layer->HideCover() : layer->ShowCover();
  }
}

/// The first scenery does not catch up on what the camera did while a second one showed.
void BattlefieldGround::OnCameraMove(float viewX) {
  // The way counts from half a view: with a total of 20 so far, a `viewX` of `kHalfView` + 30
  // gives a step of 10.
  const double way = viewX - kHalfView - preCurrentX;
  if (way == 0) return;
  preCurrentX += way;
  for (const auto& layer : (second.root ? second : first).layers) layer->OnCameraMove(way);
}

void BattlefieldGround::Count(const Ref<Camera>& camera, int& visible, int change) {
  // Hides nest, as the count starts at 0 and the camera draws from 0 up: two hides give -2, one
  // show gives -1 and it stays off, the next show turns it on.
  visible += change;
  if (camera) camera->SetEnabled(visible >= 0);
}

// --- The place of a skill

void BattlefieldGround::CreateScene2(int sceneId) {
  if (second.root && second.id == sceneId) return;
  DestroyScene2();
  second = Build(sceneId, Format("Battleground_{0}", sceneId), false);
  // For an unknown id the new root is empty, and the first scenery, which `DestroyScene2` has just
  // woken, stays in view.
  if (second.root && first.root) first.root->SetActive(false);
}

void BattlefieldGround::DestroyScene2() {
  if (second.root) second.root->Destroy();
  BackToFirst();
}

void BattlefieldGround::FadeOutScene2() {
  if (second.root) TransparentFade::Fade(*second.root, 1, 0, kFadePerSecond, true, false);
  // Letting go of `second` at once sends the next camera steps to the first scenery, while the old
  // root fades where it stands.
  BackToFirst();
}

void BattlefieldGround::BackToFirst() {
  second = {};
  if (first.root) first.root->SetActive(true);
}

}  // namespace game
