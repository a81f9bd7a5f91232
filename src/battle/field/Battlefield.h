#pragma once
#include "battle/field/BattleStage.h"
#include "battle/model/units/Waves.h"

namespace game {

class Battlefield2D;
class Battlefield3D;
class PlayerData;

/// The stage of one battle. It prepares each wave and holds the fight.
class Battlefield final : public BattleStage {
 public:
  /// Makes the stage under the root of the 3D scene.
  static Battlefield& Make(std::shared_ptr<PlayerData> playerData);
  Battlefield(std::shared_ptr<PlayerData> playerData, Object& root);
  /// Ends the fight and destroys the stage with all that is on it.
  void Destroy();

 private:
  std::shared_ptr<PlayerData> ownData;

 public:
  PlayerData& playerData;
  Ref<Battlefield3D> bf3D;  // from `CreateFight` on
  Ref<Battlefield2D> bf2D;  // the same, unless the fight is unseen

  /// The name under which the formation stage leaves an attacker's figure on the `FightNode`.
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

 private:
  Routine PrepareWave(int round);
  Routine Build(UnitOrders orders, PersonModels& side);

  RoutineHandle preparation;
};

}  // namespace game
