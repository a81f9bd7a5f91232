#include "player/bag/details/PropDetail_CarrySupply.h"

#include "player/model/Unlock.h"
#include "ui/SceneMgr.h"

namespace game {

void PropDetail_CarrySupply::Created() {
  OnTap(btnCarry, [] {
    if (CheckUnlock(UnlockId::Escort, true)) SwitchTo(SceneType::SceneEscort);
  });
}

}  // namespace game
