#include "features/shared/shops/GoodsCell.h"

#include "ui/common/ShortNumber.h"
#include "ui/items/LogicItem.h"

namespace game {

void GoodsCell::ShowItem(const ItemData& item) {
  LogicItem::SetItemSprite(*icon, item);
  LogicItem::SetItemBG(*iconBg, item.type, item.id);
  LogicItem::CommonItemTips(icon->GetObject(), item);
  labelTitle->SetText(LogicItem::GetItemName(item));
  count->SetText(item.num > 0 ? ShortNumber(item.num, {99999, Text201}) : "");
}

void GoodsCell::ShowPrice(ItemType currency, const std::string& price, int formerPrice) {
  ShowPrice(ItemData(currency, 0, 0), price, formerPrice);
}

void GoodsCell::ShowPrice(const ItemData& currency, const std::string& price, int formerPrice) {
  moneyIcon->GetObject().SetActive(currency.type != ItemType());
  if (currency.type != ItemType()) LogicItem::SetItemSprite(*moneyIcon, currency);
  newPrice->SetText(price);
  oldMoney->SetActive(formerPrice > 0);
  oldPrice->SetText(formerPrice);
  strike->SetSize(oldPrice->Size().x + 6, strike->Size().y);
}

void GoodsCell::ShowStock(const char* stamp, std::function<void()> buy) {
  ground->SetSpriteName(stamp ? "row-done" : "row");
  btnBatch->SetActive(!stamp);
  outofstock->GetObject().SetActive(stamp);
  if (stamp) outofstock->SetSpriteName(stamp);
  outofstock->GetObject().GetOrAttach<TapBox>().SetArea({108, 58});
  OnTap(outofstock, buy);
  OnTap(btnBatch, std::move(buy));
}

}  // namespace game
