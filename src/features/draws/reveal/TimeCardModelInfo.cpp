/*
 * Chooses the colour of a reward and fills the face of its card, either with a general or with a
 * named item.
 */
#include "features/draws/reveal/TimeCardModelInfo.h"

#include "cards/model/QualityInfo.h"
#include "cards/widgets/CardModelInfo.h"

namespace game {

int RevealColorOf(const ItemData& reward) {
  if (reward.type != ItemType::Card) return RevealBlue;
  const CardInfo* card = CardInfoList::GetCardInfoById(reward.id);
  // A card whose row or quality is missing counts as white, the lowest colour.
  return card && card->qualityInfo() ? card->qualityInfo()->color : RevealWhite;
}

bool CanBeRevealed(const ItemData& reward) {
  return reward.type != ItemType::Card || CardInfoList::GetCardInfoById(reward.id);
}

void TimeCardModelInfo::InitPanelItemCard(const ItemData& reward) {
  const bool isGeneral = reward.type == ItemType::Card;
  general->SetActive(isGeneral);
  // Exactly one of the two faces is active, so a face that is filled again drops its former kind.
  itemCard->SetActive(!isGeneral);
  if (isGeneral) return general->GetOrAttach<CardModelInfo>().InitData(reward.id);
  itemName->SetText(LogicItem::GetItemName(reward));
  item.Show(Items{reward});
}

}  // namespace game
