#pragma once
#include "battle/field/BattlePool.h"
#include "battle/field/BattlefieldView.h"

namespace engine {
class Camera;
}

namespace game {

class BattleAssets;

/// What every fight is shown on: the lane's cameras, the view that moves them, and the pool.
class BattleStage : public Component {
 public:
  ~BattleStage() override;

  BattlefieldView& view;
  BattlePool& pool;

  Object& FightNode() const;  // where the figures stand
  Object& GroundNode() const;
  Object& BgUIContainer() const;

  /// Returns the point of the interface's world that covers a point of the scene.
  Vector3 WorldToUI(Vector3 world) const;
  /// Dims all but what is on the layer of close-ups.
  void ShowCloseUp(bool shown);

 protected:
  /// Makes the objects of a stage under the root of the 3D scene.
  static Object& MakeRoot();
  explicit BattleStage(Object& root);

  Ref<Camera> cam;
  std::unique_ptr<BattleAssets> assets;

 private:
  void Created() final;
  void FitCameras();
  void OnCameraMove();

  Ref<Camera> hightLightCamera;
};

}  // namespace game
