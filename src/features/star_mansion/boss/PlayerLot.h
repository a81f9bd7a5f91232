#pragma once
#include "features/star_mansion/model/PlayerLotData.h"
#include "ui/Toolkit.h"

namespace game {

class BattlefieldLot;

/// The view of the star boss: his field, and the buttons and numbers before it.
class PlayerLot final : public LayerSprite {
 public:
  explicit PlayerLot(PlayerLotData data);

  void Begin();
  /// Destroys the view with its field.
  void Leave();

  /// Brings in the generals and the boss that `playerLotData` names.
  void StartFight();
  void BossDie();
  /// Brings in the boss that it names now.
  void NextFight();

  const std::shared_ptr<PlayerLotData> playerLotData;  // the field outlives the view by a frame
  Ref<BattlefieldLot> battlefieldLot;
};

}  // namespace game
