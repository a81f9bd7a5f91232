/*
 * Requests the drummer's offers when the scene opens, turns the reply into `sellInfos` and shows
 * them beside a countdown. A tap on an offer leads to `Buy`, which marks it as bought in
 * `sellInfos` and refreshes the list without loading it again.
 */
#include "features/activities/drummer/SceneDrummerShop.h"

#include "net/Requests.h"
#include "net/messages/Shops.pb.h"
#include "player/model/CreditPlayer.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/ShortNumber.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kDrummerHasLeft{2046};
constexpr TextId kDrummerTitle{2047};

}  // namespace

void SceneDrummerShop::OnSetArgs(const Args&) {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kDrummerTitle));
  GetModel<DrumerShopModel>().DrummerDisCover = false;
  server.On(Msg::Resgetdrummershop_Pb, [this](const auto& reply) { TakeOffers(reply); });
  server.Send(Msg::Reqgetdrummershop_Pb);
}

void SceneDrummerShop::TakeOffers(const Resgetdrummershop_Pb& reply) {
  // A "0" leaves the offers, the end time and the list as they were.
  if (reply.sell_info() == "0") return;
  sellInfos.clear();
  int position = 0;
  for (const std::string& entry : SplitText(reply.sell_info())) {
    const TextParts offer(entry, ':');
    const auto goods = DrummerShopInfoList::GetDrummerShopInfoById(offer.Int(0));
    // Counted before the check, so an unknown id still uses up its place: if the second of three
    // is unknown, positions 1 and 3 remain, and these are what `Buy` sends.
    ++position;
    if (goods) sellInfos.push_back({position, *goods, offer.Int(1) == 1});
  }
  endTime = reply.end_time();
  left.Until(endTime, {.draw = [this](int seconds) { time->SetText(ClockText(seconds)); },
                       .end = [this] { time->SetText(ClockText(0)); }});
  wrap.Show(&sellInfos, [this](GoodsCell& cell, const Offer& offer) {
    cell.GetObject().SetName(Format("Offer_{0}", offer.position));
    cell.ShowItem(offer.goods.item);
    cell.ShowPrice(offer.goods.money_type,
                   ShortNumber(offer.goods.price, {9999, Suffix199, ShortDigits::TwoDecimals}));
    if (offer.isGet) return cell.ShowStock(GoodsCell::kBought, {});
    // The position is copied, because `offer` refers to an element that a later reply replaces.
    cell.ShowStock(GoodsCell::kOnSale, [this, position = offer.position] { Buy(position); });
  });
}

void SceneDrummerShop::Buy(int position) {
  if (endTime <= ServerNow()) return Warn(kDrummerHasLeft);
  server.Ask(Msg::Reqbuydrummerprop, OnlyId(position),
             [this, position](const Resshopbuy_Pb& reply) {
               // Searched only when the answer is here, since `sellInfos` may have been refilled
               // meanwhile and an older iterator would be invalid.
               const auto offer = std::ranges::find(sellInfos, position, &Offer::position);
               if (reply.is_ok() == 0 || offer == sellInfos.end()) return;
               offer->isGet = true;
               CreditPlayer({offer->goods.item});
               ShowRewards({offer->goods.item});
               wrap.Refresh();
             });
}

}  // namespace game
