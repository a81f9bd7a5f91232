#pragma once
#include "net/messages/Player.pb.h"
#include "world/Visit.h"

namespace game::world {

/// Returns a column of the player's row in the table "vip_info", or 0 if his level has no row.
inline int VipRight(const char* column, const Visit& visit) {
  const auto vip = visit.realm.rows.Find("DB/vip_info", visit.Main().vip_lv(), "lv");
  return vip ? vip->Int(column) : 0;
}

}  // namespace game::world
