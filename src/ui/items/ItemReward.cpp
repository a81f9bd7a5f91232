#include "ui/items/ItemReward.h"

#include "ui/common/ShortNumber.h"
#include "ui/items/LogicItem.h"

namespace game {

void ItemReward::InitData(const ItemData& item) {
  LogicItem::SetItemSprite(*icon, item);
  LogicItem::SetSpritePerfect(*icon, *bg);
  LogicItem::SetItemBG(*bg, item.type, item.id);
  names->SetText(LogicItem::GetItemName(item));
  number->SetText(ShortNumber(item.num, {99999, Suffix199}));
  probtab->SetActive(item.odds != 0 && item.odds < 100);
  LogicItem::CommonItemTips(GetObject(), item);
}

}  // namespace game
