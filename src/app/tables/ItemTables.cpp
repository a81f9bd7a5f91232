#include "app/tables/ItemTables.h"

namespace game {

const ItemSkipInfo* ItemSkipInfoList::GetItemSkip(ItemType type, int itemId) {
  for (const ItemSkipInfo* row : found) {
    if (row->itemType == type && (itemId == 0 || row->itemId == itemId)) return row;
  }
  for (const ItemSkipInfo* row : All<ItemSkipInfo>()) {
    if (row->itemType != type || (ItemData::IDValid(type) && row->itemId != itemId)) continue;
    found.push_back(row);
    return row;
  }
  return nullptr;
}

}  // namespace game
