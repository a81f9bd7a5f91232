#pragma once
#include <deque>

#include "battle/model/BattleGroundInfo.h"
#include "engine/objects/Component.h"

namespace game {

/// One layer of a place: as many tiles side by side as the camera sees, passing at its own speed.
class BattlefieldLayer final : public Component {
 public:
  /// The width of a tile and their number must be above 0.
  void Init(int sceneId, const BGLayerDetailInfo& layerInfo);
  void OnCameraMove(double deltaX);

  /// Fades out what stands before the fighters. Tiles that come in later hide theirs too.
  void HideCover();
  void ShowCover();

  static int ModuloOperation(int index, int maxIndex);

 private:
  Ref<Object> Create(int index);
  Ref<Object> GetFromCache(const std::string& name);
  void AddToCache(const Ref<Object>& tile);

  int sceneId = 0;
  BGLayerDetailInfo layerInfo;
  double positionX = 0;
  int indexMin = 0;
  std::deque<Ref<Object>> components;  // the tiles from `indexMin` on
  std::vector<Ref<Object>> cacheList;
  bool isCoverHidden = false;
};

}  // namespace game
