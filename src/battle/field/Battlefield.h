#pragma once
#include "battle/field/BattlePool.h"
#include "battle/field/BattlefieldView.h"
#include "battle/model/Waves.h"

namespace engine {
class Camera;
}

namespace game {

class BattleAssets;
class Battlefield2D;
class Battlefield3D;
class PlayerData;

/// The stage of one battle with its cameras and its pool. It prepares each wave and holds the
/// fight.
class Battlefield final : public Component {
 public:
  /// Makes the stage under the root of the 3D scene.
  static Battlefield& Make(std::shared_ptr<PlayerData> playerData);
  Battlefield(std::shared_ptr<PlayerData> playerData, Object& root);
  ~Battlefield() override;
  /// Ends the fight and destroys the stage with all that is on it.
  void Destroy();

 private:
  std::shared_ptr<PlayerData> ownData;

 public:
  PlayerData& playerData;
  BattlefieldView& view;
  BattlePool& pool;
  Ref<Battlefield3D> bf3D;  // from `CreateFight` on
  Ref<Battlefield2D> bf2D;  // the same, unless the fight is unseen

  /// Where the figures stand. The formation stage leaves those of the attackers there, each named
  /// by `FormationName`.
  Object& FightNode() const;
  Object& GroundNode() const;
  static std::string FormationName(int modelId);

  // --- Waves

  bool isSeen = true;    // an unseen battle makes no pictures ahead
  StartReplies replies;  // set before wave 0 is prepared

  /// Builds the units of a wave, on wave 0 the attackers too, and loads what they show. That takes
  /// some frames, and ends in one of the two events.
  void Prepare(int round);
  Event<> OnPrepareComplete;
  Event<> OnPrepareFailed;  // wave 0 lacks attackers or defenders

  // --- The fight

  /// Stands the attackers at the start of the lane, where no formation stage has done it.
  void StandAttackers();
  /// With `hud`, life bars and floating numbers appear under that object of the interface.
  Battlefield3D& CreateFight(bool autoMode, Ref<Object> hud = {});
  void StartFight();
  void EndFight();

  // --- Cameras

  /// Returns the point of the interface's world that covers a point of the scene.
  Vector3 WorldToUI(Vector3 world) const;
  /// Dims all but what is on the layer of close-ups.
  void ShowCloseUp(bool shown);
  Object& BgUIContainer() const;

 private:
  void Created() override;
  void FitCameras();
  void OnCameraMove();
  Routine PrepareWave(int round);
  Routine Build(UnitOrders orders, PersonModels& side);

  Ref<Camera> cam, hightLightCamera;
  std::unique_ptr<BattleAssets> assets;
  RoutineHandle preparation;
};

}  // namespace game
