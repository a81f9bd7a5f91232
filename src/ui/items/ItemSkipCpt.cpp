#include "ui/items/ItemSkipCpt.h"

#include "app/tables/ItemTables.h"
#include "engine/input/Pointer.h"
#include "ui/PanelMgr.h"

namespace game {

void ItemSkipCpt::SetData(ItemType type, int id) {
  itemType = type;
  itemId = id;
  itemSkipInfo = Service<ItemSkipInfoList>().GetItemSkip(type, id);
}

void ItemSkipCpt::Created() {
  On(PointerEvents::Of(GetObject()).click, [this] {
    if (itemSkipInfo) {
      Open(PanelName::PanelItemSkip, itemType, itemId);
    } else {
      Debugger::LogError(
          Format("item_skip表中未找到itemType={0},itemId={1}", NameOf(itemType), itemId));
    }
  });
}

}  // namespace game
