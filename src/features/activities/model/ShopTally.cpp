/*
 * Keeps one visit's counts and prices by goods id, fed by server replies and by purchases made on
 * the screen. The constructor's list decides which ids are counted and which of them renew daily.
 */
#include "features/activities/model/ShopTally.h"

#include "app/Toolkit.h"
#include "app/time/TimeMgr.h"
#include "net/messages/Shops.pb.h"

namespace game {

UnixSeconds LastShopReset(std::string_view hour, UnixSeconds now) {
  const TextParts time(hour, ':');
  WallTime today = WallTime::OnDevice(now);
  today.hour = time.Int(0), today.minute = time.Int(1), today.second = 0;
  const UnixSeconds reset = today.ToUnix(Time().ZoneOffset(double(now.value)));
  // With a reset at 5:00, a time of 3:00 still belongs to the period that began yesterday at 5:00.
  return now < reset ? reset + -86400 : reset;
}

UnixSeconds LastShopReset() {
  return LastShopReset(DBConfig::GetString("shop_day_reset_hour"), ServerNow());
}

void ShopTally::TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset) {
  for (const Shopitem& told : reply.shopitem()) {
    if (!isDaily.contains(told.s_id())) continue;
    // The server may still report a purchase from before the reset; for daily goods it counts as
    // 0.
    const bool isOld = isDaily.at(told.s_id()) && told.buy_time() < lastReset;
    HaveToBuy.emplace(told.s_id(), isOld ? 0 : told.num());
  }
}

void ShopTally::TakePrices(const Resshoppropprice_Pb& reply) {
  for (const Fpprice& told : reply.fpprice()) fpprices[told.id()] = told.price();
}

void ShopTally::BeginDay() {
  for (const auto& [goodsId, renews] : isDaily) {
    // The entry is erased, not zeroed, because TakeCounts fills in only absent ones.
    if (renews) HaveToBuy.erase(goodsId);
  }
  ForgetPrices();
}

void ShopTally::NotePurchase(int goodsId, int count, int nextPrice) {
  HaveToBuy[goodsId] += count;
  fpprices[goodsId] = nextPrice;
}

}  // namespace game
