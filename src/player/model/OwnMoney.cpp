/*
 * Maps three currencies to their counters in the user model; an empty result differs from a
 * balance of 0.
 */
#include "player/model/OwnMoney.h"

#include "app/session/Session.h"
#include "player/model/UserModel.h"

namespace game {

std::optional<int> MoneyOf(ItemType type) {
  const UserModel& user = GetModel<UserModel>();
  if (type == ItemType::Coin) return user.coin.Get();
  if (type == ItemType::Gold) return user.gold.Get();
  if (type == ItemType::GeneralSoul) return user.general_return.Get();
  return std::nullopt;
}

}  // namespace game
