#pragma once
#include <map>
#include <vector>

#include "engine/text/Dates.h"
#include "engine/text/Numbers.h"
#include "features/activities/model/ShopGoodsInfo.h"
#include "net/Messages.h"

namespace game {

/// Returns the last moment at which daily limits began anew. `hour` is "5" or "05:30".
UnixSeconds LastShopReset(std::string_view hour, UnixSeconds now);
/// The same for the game's setting and the server's clock.
UnixSeconds LastShopReset();

/// One visit to a shop: how many of its goods the player has bought, and what they cost now.
/// Goods are rows with an `id`, a `sell_type` and a `price`.
class ShopTally {
 public:
  template <class Goods>
  explicit ShopTally(const std::vector<Goods>& all) {
    for (const Goods& goods : all) isDaily.emplace(goods.id, goods.sell_type == SellDaily);
  }

  /// A count that is known already stays: it holds this visit's purchases.
  void TakeCounts(const Resupshopitem_Pb& reply, UnixSeconds lastReset = LastShopReset());
  void TakePrices(const Resshoppropprice_Pb& reply);
  void ForgetPrices() { fpprices.clear(); }
  /// Forgets the daily goods' counts and all prices, so that a screen that stays open over the
  /// reset can ask for them anew.
  void BeginDay();
  void NotePurchase(int goodsId, int count, int nextPrice);

  int Bought(const auto& goods) const {
    return HaveToBuy.contains(goods.id) ? HaveToBuy.at(goods.id) : 0;
  }
  /// The price of the next piece as the server told it, else as the table has it.
  int PriceOf(const auto& goods) const {
    return fpprices.contains(goods.id) ? fpprices.at(goods.id) : ToInt(goods.price);
  }

 private:
  // These three go by the goods' id.
  std::map<int, bool> isDaily;
  std::map<int, int> HaveToBuy, fpprices;
};

}  // namespace game
