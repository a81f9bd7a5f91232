#pragma once
// What every screen does that hands out rewards.
#include "net/Requests.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Rewards.pb.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"
#include "ui/items/Rewards.h"

namespace game {

/// Returns true for any answer but a refusal. For the claims whose answer counts by arriving,
/// whatever it holds.
inline bool IsNoRefusal(const Rescommon_Pb& reply) { return reply.is_ok() != 0; }

inline void SetRewardDot(Hint dot, bool isLit) { GetModel<UserHintModel>().Set(dot, isLit); }

/// Adds the currencies among the items to the player's purses, and shows all of them.
inline void CreditAndShow(const Items& items, const std::vector<ItemType>& only = {}) {
  CreditPlayer(items, only);
  ShowRewards(items);
}

inline Items GoldReward(int gold) { return {{ItemType::Gold, 1, gold}}; }

void OpenCashier();

/// Runs whenever the device's date changes, as long as the owner lives.
void OnDayTurn(Owner& owner, std::function<void()> run);

}  // namespace game
