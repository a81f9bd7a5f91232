/*
 * Books items straight into the counters of the user model, one addition per item, so a kind that
 * is listed twice counts twice. Each kind handled here has its own counter; the rest fall through
 * to the default and change nothing.
 */
#include "player/model/CreditPlayer.h"

#include "app/session/Session.h"
#include "player/model/UserModel.h"

namespace game {

void CreditPlayer(const Items& items, const std::vector<ItemType>& only) {
  UserModel& user = GetModel<UserModel>();
  for (const ItemData& item : items) {
    // An empty filter lets every kind pass; otherwise only the listed ones do.
    if (!only.empty() && std::ranges::count(only, item.type) == 0) continue;
    switch (item.type) {
      case ItemType::Coin:
        user.coin += item.num;
        break;
      case ItemType::Gold:
        user.gold += item.num;
        break;
      case ItemType::Exp:
        user.exp += item.num;
        break;
      case ItemType::VipExp:
        user.vipExp += item.num;
        break;
      case ItemType::Action:
        user.action += item.num;
        break;
      case ItemType::Friendship:
        user.friendly += item.num;
        break;
      case ItemType::GeneralSoul:
        user.general_return += item.num;
        break;
      case ItemType::UnionShare:
        user.UnionMoney += item.num;
        break;
      default:
        break;
    }
  }
}

}  // namespace game
