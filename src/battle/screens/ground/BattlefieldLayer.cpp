/*
 * Keeps an unbroken row of tiles under the camera's view. Each camera step shifts the layer's
 * object against the camera, adds the tiles that came into view and puts those that left it into a
 * cache, from which `Create` takes them back by name. `Init` must run before any step, since it
 * supplies the tile width and the cycle length. The hidden state of the covers is kept for the
 * whole layer, so `HideCover` also works ahead of `Init`.
 */
#include "battle/screens/ground/BattlefieldLayer.h"

#include "app/Toolkit.h"
#include "app/assets/ResourceMgr.h"
#include "app/start/SystemSetting.h"
#include "battle/model/BattleTypes.h"
#include "battle/model/PlayerDef.h"
#include "ui/motion/TransparentFade.h"

namespace game {
namespace {

std::vector<Ref<Object>> TaggedBelow(const Object& tile, std::string_view tag) {
  std::vector<Ref<Object>> all = tile.Descendants();
  std::erase_if(all, [=](const Ref<Object>& one) { return one->Tag() != tag; });
  return all;
}

constexpr float kCoverFadesPerSecond = 4;

std::vector<Ref<Object>> CoversOf(const Object& tile) {
  // The render layer of the first child decides for the whole tile: unless it is `FrontGround`,
  // the tile counts as having no covers.
  const bool isFront =
      tile.ChildCount() > 0 && tile.Child(0)->RenderLayer() == SystemLayer::FrontGround;
  return isFront ? TaggedBelow(tile, "BattlefieldFront_Cover") : std::vector<Ref<Object>>();
}

}  // namespace

void BattlefieldLayer::Init(int scene, const BGLayerDetailInfo& layer) {
  sceneId = scene;
  layerInfo = layer;
  components.push_back(Create(0));
  OnCameraMove(0);
}

void BattlefieldLayer::OnCameraMove(double deltaX) {
  positionX += layerInfo.speed * deltaX;
  Vector3 at = GetObject().Position();
  GetObject().SetPosition({-positionX, at.y, at.z});

  const double width = layerInfo.fixWidth, right = positionX + PlayerDef::BATTLE_CAMERA_WIDTH;
  // Tiles are added before others are dropped. After a long jump the row would otherwise run
  // empty, and `pop_front` on an empty deque is undefined.
  const auto end = [this] { return indexMin + int(components.size()); };
  while (right > width * end()) components.push_back(Create(end()));
  while (positionX < width * indexMin) components.push_front(Create(--indexMin));
  // With tiles 100 wide and `positionX` at 250, `indexMin` stops at 2, because 250 is beyond 200
  // but not beyond 300.
  for (; positionX > width * (indexMin + 1); ++indexMin) {
    AddToCache(components.front());
    components.pop_front();
  }
  while (right < width * (end() - 1)) {
    AddToCache(components.back());
    components.pop_back();
  }
}

int BattlefieldLayer::ModuloOperation(int index, int maxIndex) {
  // In C++ the remainder takes the sign of the dividend, so it is lifted and reduced again: for -1
  // and 4 that gives -1, then 3, then 3. `maxIndex` must not be 0.
  return (index % maxIndex + maxIndex) % maxIndex;
}

/// A tile stands at the start of its cycle: its skin holds the picture further right.
Ref<Object> BattlefieldLayer::Create(int index) {
  const int number = ModuloOperation(index, layerInfo.maxIndex);
  const std::string name = layerInfo.TileName(number);
  Ref<Object> tile = GetFromCache(name);
  if (!tile) {
    tile = ResourceMgr::CreateGameObject(Format("Battleground/{0}/{1}", sceneId, name));
    // An empty object fills in for a tile that can't be loaded. The row finds its right end by
    // counting tiles, so it must have no holes.
    if (!tile) tile = Object::Make(name);
    tile->SetName(name);
    tile->SetParent(GetObject());
    for (const Ref<Object>& effect : TaggedBelow(*tile, "Battlefield_Effect")) {
      effect->SetActive(SystemSetting::Get().SceneEffect());
    }
  }
  // This runs for cached tiles too, as the covers may have been switched, or still be fading,
  // since the tile was put away.
  for (const Ref<Object>& cover : CoversOf(*tile)) {
    TransparentFade::StopFade(*cover);
    cover->SetActive(!isCoverHidden);
  }
  // With 4 tiles to a cycle, index 5 has number 1 and stands at 4 widths; index -1 has number 3
  // and stands at -4 widths.
  tile->SetPosition({layerInfo.fixWidth * float(index - number), 0, 0});
  return tile;
}

Ref<Object> BattlefieldLayer::GetFromCache(const std::string& name) {
  const auto kept = std::ranges::find_if(
      cacheList, [&](const Ref<Object>& tile) { return tile->Name() == name; });
  if (kept == cacheList.end()) return {};
  // The reference is copied first, because erasing invalidates `kept`.
  const Ref<Object> tile = *kept;
  cacheList.erase(kept);
  tile->SetActive(true);
  return tile;
}

void BattlefieldLayer::AddToCache(const Ref<Object>& tile) {
  tile->SetActive(false);
  cacheList.push_back(tile);
}

void BattlefieldLayer::HideCover() {
  // A repeated call ends here, so it doesn't start the fades anew.
  if (std::exchange(isCoverHidden, true)) return;
  for (const Ref<Object>& tile : components) {
    for (const Ref<Object>& cover : CoversOf(*tile)) {
      TransparentFade::Fade(*cover, 0, kCoverFadesPerSecond, false, true);
    }
  }
}

void BattlefieldLayer::ShowCover() {
  if (!std::exchange(isCoverHidden, false)) return;
  for (const Ref<Object>& tile : components) {
    for (const Ref<Object>& cover : CoversOf(*tile)) {
      // `Create` may have switched this cover off, so it is woken before it fades in.
      cover->SetActive(true);
      TransparentFade::Fade(*cover, 0, 1, kCoverFadesPerSecond, false, false);
    }
  }
}

}  // namespace game
