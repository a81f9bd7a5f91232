#pragma once
#include "battle/field/BattleStage.h"
#include "battle/model/BattleTypes.h"
#include "engine/objects/Routine.h"
#include "features/star_mansion/model/PlayerLotData.h"

namespace game {

class BattlefieldGround;
class BattlefieldLot3D;

/// The stage on which generals beat the star boss. It only shows the fight: nobody is hurt, and a
/// boss falls when he is told to.
class BattlefieldLot final : public BattleStage {
 public:
  static BattlefieldLot& Make(std::shared_ptr<PlayerLotData> data);
  BattlefieldLot(std::shared_ptr<PlayerLotData> data, Object& root);
  /// Destroys the stage with all that is on it.
  void Destroy() { GetObject().Destroy(); }

  const std::shared_ptr<PlayerLotData> playerLotData;
  BattlefieldGround& bfGround;
  Ref<BattlefieldLot3D> bf3D;  // once the first preparation is complete

  Event<> OnPrepareComplete;
  Event<> onBossEngaged;

  /// Loads the generals and the boss over some frames, then starts the fight.
  void Prepare();
  /// The same for another boss. One preparation runs at a time, and the last boss named wins.
  void PrepareNext();
  /// Does nothing while there is no boss.
  void BossDie();

  /// Takes a general's id for an attacker, an NPC's for the boss. Returns null if a row is missing.
  static std::shared_ptr<PersonLotModel> CreatePersonModel(Team team, int id);

 private:
  Routine DoPrepare();
  Routine DoPrepareNext(int round);
  Routine PrepareData_Attack();
  Routine PrepareData_Defend();
  void StartFight();

  bool isPreparing = false;
};

}  // namespace game
