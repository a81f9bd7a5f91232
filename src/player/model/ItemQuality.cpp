/*
 * Picks the table that belongs to an item's kind, looks up the row by id and reads its quality.
 */
#include "player/model/ItemQuality.h"

#include "cards/model/CardInfo.h"
#include "cards/model/equipment/NewEquipInfo.h"
#include "features/pvp/model/CarrySuppliesInfo.h"
#include "player/model/PropInfo.h"

namespace game {

int ItemQuality(ItemType type, int id) {
  // Generic, because the lookups return different row types; a missing row gives 0.
  const auto of = [](const auto& row) { return row ? row->quality : 0; };
  switch (type) {
    case ItemType::Prop:
    case ItemType::StrengthenCard:
    case ItemType::Chest:
    case ItemType::CardLevelUpStone:
      return of(Find<PropInfo>(id));
    case ItemType::CardLibCapacity:
      // The given id plays no part here: the kind always takes the row of one fixed prop.
      return of(Find<PropInfo>(kCardRoomProp));
    case ItemType::Card:
      return of(CardInfoList::GetCardInfoById(id));
    case ItemType::Stone:
      return of(Find<StoneInfo>(id));
    case ItemType::CarrySupply:
      return of(Find<CarrySuppliesInfo>(id));
    case ItemType::CardNewEquip:
      return of(NewEquipInfoList::GetNewEquipInfoById(id));
    default:
      return 0;
  }
}

}  // namespace game
