/*
 * Reacts to a visit announced by the server: if the drummer is unlocked, his dialog opens and the
 * end time is stored in `UserModel`; an end time of 0 is ignored.
 */
#include "features/activities/LogicDrummerShop.h"

#include "features/activities/model/DrummerShopInfo.h"
#include "net/messages/Shops.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {

LogicDrummerShop::LogicDrummerShop() {
  server.On(Msg::Resadddrummershop_Pb, [](const Resadddrummershop_Pb& visit) {
    if (visit.end_time() == 0) return;
    if (CheckUnlock(UnlockId::Drummer)) {
      Open(PanelName::PanelDrummerDialog);
      GetModel<UserModel>().drummer_end_time = visit.end_time();
    }
    // Cleared even if he is locked.
    GetModel<DrumerShopModel>().DrummerDisCover = false;
  });
}

}  // namespace game
