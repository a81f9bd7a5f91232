#pragma once
#include "battle/model/BattleTypes.h"
#include "battle/screens/ground/BattlefieldLayer.h"

namespace engine {
class Camera;
}

namespace game {

class Battlefield3D;

/// The place behind and before a battle. A skill can put another one in its stead for a while.
class BattlefieldGround final : public Component {
 public:
  void Init(int sceneId);
  /// From now on it follows the camera and the fight.
  void StartFight(Battlefield3D& fight);
  void OnCameraMove(float viewX);
  /// What covers the lane is out of the way while they fight.
  void OnStateChange(BattleState state);

  // Each hide needs its show.
  void HideFront() { Count(camFront, frontVisible, -1); }
  void ShowFront() { Count(camFront, frontVisible, +1); }
  void HideBack() { Count(camBack, backVisible, -1); }
  void ShowBack() { Count(camBack, backVisible, +1); }

  void CreateScene2(int sceneId);
  void FadeOutScene2();
  void DestroyScene2();

 private:
  struct Scenery {
    int id = 0;
    Ref<Object> root;  // empty when there is no such place
    std::vector<Ref<BattlefieldLayer>> layers;
  };
  Scenery Build(int sceneId, std::string name, bool isFirst);
  void BackToFirst();
  void UpdateCameraChanged();
  static void Count(const Ref<Camera>& camera, int& visible, int change);

  Ref<Camera> camBack, camFront;
  Scenery first, second;
  double preCurrentX = 0;  // how far the camera has come
  int frontVisible = 0, backVisible = 0;
};

}  // namespace game
