#include "features/equipment/stones/StoneViews.h"

#include "ui/items/LogicItem.h"

namespace game {

void ItemStone::Show(const StoneInfo& stone) {
  LogicItem::SetItemBG(*iconBG, stone.quality);
  LogicItem::SetItemSprite(*icon, ItemType::Stone, stone.id);
  LogicItem::SetSpritePerfect(*icon, *iconBG);
}

void ItemStone::InitData(const StoneStack& stack) {
  Show(stack.row);
  labelNum->SetText(stack.record->item_num);
}

void AffixTabs::Show(std::function<void()> onChange) {
  changed = std::move(onChange);
  tabs.Show(int(listTabs.size()) + 1, [this](SideItem& tab, int index) { Fill(tab, index); });
}

/// The first tab keeps the words of its skin.
void AffixTabs::Fill(SideItem& tab, int index) {
  tab.GetObject().SetName(Format("Item_{0}", index));
  tab.Show(index > 0 ? listTabs[size_t(index - 1)].name : std::string(tab.offLabel->Text()),
           index == curTabIndex);
  tab.OnTap(&tab, [this, index] {
    const int before = std::exchange(curTabIndex, index);
    if (before == index) return;
    for (const int other : {before, index}) {
      tabs[other].on->SetActive(other == index);
      tabs[other].off->SetActive(other != index);
    }
    changed();
  });
}

}  // namespace game
