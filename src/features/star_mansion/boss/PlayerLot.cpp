/*
 * Holds the field and the buttons of the star boss together, and passes the orders of the buttons
 * on to the field.
 */
#include "features/star_mansion/boss/PlayerLot.h"

#include "features/star_mansion/LogicPlayerLot.h"
#include "features/star_mansion/boss/UILotStar.h"
#include "features/star_mansion/field/BattlefieldLot.h"

namespace game {

PlayerLot::PlayerLot(PlayerLotData data)
    : playerLotData(std::make_shared<PlayerLotData>(std::move(data))) {}

void PlayerLot::Begin() {
  battlefieldLot = BattlefieldLot::Make(playerLotData);
  On(battlefieldLot->onBossEngaged, [] { LogicPlayerLot::GetInstance().DefPlay = true; });
  Object& hud = Object::Make("UILotStar");
  hud.PutUnder(GetObject());
  hud.Attach<UILotStar>(*this).Init();
}

void PlayerLot::Leave() {
  if (battlefieldLot) battlefieldLot->Destroy();
  GetObject().Destroy();
}

// These three need the field, so `Begin` must have run.
void PlayerLot::StartFight() { battlefieldLot->Prepare(); }
void PlayerLot::BossDie() { battlefieldLot->BossDie(); }
void PlayerLot::NextFight() { battlefieldLot->PrepareNext(); }

}  // namespace game
