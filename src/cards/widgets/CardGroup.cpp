#include "cards/widgets/CardGroup.h"

namespace game {

void CardGroup::InitCardGroup(const CardGroupItemBag& line, Kind kind, const Marker& mark) {
  titleTrans->SetActive(line.isTitle);
  grid->SetActive(!line.isTitle);
  if (line.isTitle) {
    mTitle->SetText(line.title);
    icon->SetSpriteName(line.icon);
    return;
  }
  if (cardItemList.empty()) FindTiles();
  for (size_t i = 0; i < cardItemList.size(); ++i) {
    CardItem& tile = *cardItemList[i];
    tile.GetObject().SetActive(i < line.cms.size());
    if (i >= line.cms.size()) continue;
    const CardModel& card = *line.cms[i];
    const bool strikes = kind == Kind::WithPriority && card.generalInfo->profession != God;
    tile.InitData(card);
    tile.ShowPriority(strikes ? std::optional(card.priority_value()) : std::nullopt);
    tile.ShowWeapon(card.weapon_id);
    mark(tile, card);
  }
}

void CardGroup::FindTiles() {
  for (const Ref<Object>& child : grid->Children()) {
    if (child->Get<TapBox>()) cardItemList.emplace_back(child->GetOrAttach<CardItem>());
  }
}

Ref<CardItem> CardGroup::FindTile(ListBase& list, int record) {
  const auto tiles = list.Content().GetObject().Below<CardItem>();
  const auto found = std::ranges::find(tiles, record, [](auto& tile) { return tile->recordId; });
  return found == tiles.end() ? nullptr : *found;
}

}  // namespace game
