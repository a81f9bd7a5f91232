#pragma once
#include "app/session/Session.h"
#include "login/model/Vipinfo.h"
#include "player/model/UserModel.h"

namespace game {

/// What the player's VIP level grants; nothing if the table lacks the level.
inline Vipinfo OwnVipRights() {
  return VipInfoList::GetVipInfoById(GetModel<UserModel>().vipLv).value_or(Vipinfo());
}

/// How often the attempts of a biography's stage can still be bought back today.
inline int ResetsLeft(int reset_num) { return OwnVipRights().general_pve_reset_buy - reset_num; }

}  // namespace game
