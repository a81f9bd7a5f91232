#pragma once
#include "ui/Toolkit.h"

namespace game {

/// One offer on a shop's shelf, on a skin that begins with "Common/Goods".
class GoodsCell : public Row {
 public:
  /// A count above 0 is shown on the picture.
  void ShowItem(const ItemData& item);
  /// A former price above 0 is shown struck through.
  void ShowPrice(ItemType currency, const std::string& price, int formerPrice = 0);
  /// The same for a price in items of the bag.
  void ShowPrice(const ItemData& currency, const std::string& price, int formerPrice = 0);
  /// The stamp takes the button's place. Without `buy` the stamp cannot be tapped either.
  void ShowStock(const char* stamp, std::function<void()> buy);

  static constexpr const char* kOnSale = nullptr;
  static constexpr const char* kSoldOut = "stamp-sold";
  static constexpr const char* kBought = "stamp-bought";

  Part<Object> btnBatch{this, "btnBatch"};
  Part<Label> limit{this, "limit"};
  Part<Sprite> attachicon{this, "attachicon"};

 private:
  Part<Sprite> ground{this, "bg"};
  Part<Sprite> icon{this, "icon"};
  Part<Sprite> iconBg{this, "iconBg"};
  Part<Label> count{this, "num"};
  Part<Label> labelTitle{this, "labelTitle"};
  Part<Object> oldMoney{this, "oldMoney"};
  Part<Label> oldPrice{this, "oldMoney/money"};
  Part<Sprite> strike{this, "oldMoney/moneyIconLine"};
  Part<Sprite> moneyIcon{this, "newMoney/moneyIcon"};
  Part<Label> newPrice{this, "newMoney/money"};
  Part<Sprite> outofstock{this, "outofstock"};
};

}  // namespace game
