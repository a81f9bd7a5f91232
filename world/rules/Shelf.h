#pragma once
#include <functional>

#include "net/messages/Shops.pb.h"
#include "world/Visit.h"

namespace game::world {

/// The goods of a shop with a currency of its own, and how many of each the player has bought.
/// A row's `sell_type` and `sell_num` limit it; `price_type` 2 makes its price rise by a formula.
struct Shelf {
  const char* table;
  const char* note;  // the counts are noted under this name and the row's id

  /// Returns what the player asks to buy. Refuses unknown goods and senseless counts.
  std::optional<Row> Find(const ProtocolBuf::Reqshopbuy_Pb& asked, Visit& visit) const;
  /// Sells so many and answers, or refuses and returns false. `pay` takes the price, or refuses.
  bool Sell(const Row& goods, int count, Visit& visit, const std::function<bool(int)>& pay) const;

  /// Answers with what he has bought. The counts follow the world's clock, so they are dated now.
  void TellPurchases(Visit& visit) const;

  enum Priced { AllGoods, RisingGoods };
  /// Returns what the next piece of each costs.
  ProtocolBuf::Resshoppropprice_Pb Prices(Visit& visit, Priced which = AllGoods) const;
};

}  // namespace game::world
