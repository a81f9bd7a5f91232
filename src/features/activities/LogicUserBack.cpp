/*
 * Stores the returning player's state in `UserBackModel` and patches it after each granted claim
 * or purchase, without asking for the whole state again. Both claims run through `TakeBackClaim`
 * with their own table, set and event, while a purchase takes its items from the reply.
 */
#include "features/activities/LogicUserBack.h"

#include "features/activities/model/UserBackModel.h"
#include "net/Requests.h"
#include "net/messages/Shops.pb.h"
#include "player/model/CreditPlayer.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

/// Shows and notes a granted claim of a row of the table `Tier`.
template <class Tier>
void TakeBackClaim(const Rescommon_Pb& reply, int key, std::set<int>& claimed, Event<>& news) {
  if (reply.is_ok() != 1) return;
  // A key without a row shows no rewards, but is still noted as claimed, because the server has
  // granted it.
  if (const auto tier = Find<Tier>(key)) ShowRewards(tier->reward);
  claimed.insert(key);
  news.Raise();
}

}  // namespace

LogicUserBack::LogicUserBack() {
  server.On(Msg::Resgetuserback_Pb, [](const Resgetuserback_Pb& reply) {
    GetModel<UserBackModel>().UpdateUserBackModelInfo(reply);
  });
}

void LogicUserBack::RefreshGetBackLoginReward(int day) {
  // The handler reads only the result from the reply, so the day is captured to serve as the key
  // of both the table and the set.
  server.Ask(Msg::Reqgetbackloginreward_Pb, OnlyId(day), [day](const Rescommon_Pb& reply) {
    UserBackModel& model = GetModel<UserBackModel>();
    TakeBackClaim<BackLoginInfo>(reply, day, model.get_login_reward, model.UpdateBackLoginReward);
  });
}

void LogicUserBack::RefreshGetBackPayReward(int gold) {
  server.Ask(Msg::Reqgetbackpayreward_Pb, OnlyId(gold), [gold](const Rescommon_Pb& reply) {
    UserBackModel& model = GetModel<UserBackModel>();
    TakeBackClaim<BackPayInfo>(reply, gold, model.get_pay_reward, model.UpdateBackPayReward);
  });
}

void LogicUserBack::RefreshBuyBackProp(int goods) {
  server.Ask(Msg::Reqbuybackprop_Pb, OnlyId(goods), [goods](const Resshopbuy_Pb& reply) {
    if (reply.is_ok() != 1) return;
    const Items items = ToItems(reply.shopuseitem());
    CreditPlayer(items);
    ShowRewards(items);
    UserBackModel& model = GetModel<UserBackModel>();
    ++model.backShopBuyNum[goods];
    // Raised last, so that listeners already find the new count.
    model.UpdateBuyBackProp.Raise();
  });
}

}  // namespace game
