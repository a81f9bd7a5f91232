/*
 * Fills one line of a card list with tiles, and finds the tile that shows a given card. The tiles
 * are collected from the grid once; after that, each fill sets all of them again, hiding those
 * without a card, since a line may have shown other cards before.
 */
#include "cards/widgets/CardGroup.h"

namespace game {

void CardGroup::InitCardGroup(const CardGroupItemBag& line, Kind kind, const Marker& mark) {
  titleTrans->SetActive(line.isTitle);
  if (line.isTitle) {
    mTitle->SetText(line.title);
    icon->SetSpriteName(line.icon);
  }
  if (cardItemList.empty()) FindTiles();
  // A title takes the place of tile 0. With a title and three cards, first is 1 and end is 4, so
  // tiles 1 to 3 show cms[0] to cms[2].
  const size_t first = line.isTitle ? 1 : 0, end = first + line.cms.size();
  for (size_t i = 0; i < cardItemList.size(); ++i) {
    CardItem& tile = *cardItemList[i];
    const bool hasCard = first <= i && i < end;
    tile.GetObject().SetActive(hasCard);
    if (!hasCard) continue;
    const CardModel& card = *line.cms[i - first];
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
