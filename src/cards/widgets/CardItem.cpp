/*
 * Fills a card tile, either from a card the player owns or from a table entry with a level and
 * stars, and keeps the tutorial's button on the tile of one wanted card. The first way goes
 * through the second and then adds the record. GuideCard recognises its card by that record, so a
 * tile must be filled before it is passed to Follow.
 */
#include "cards/widgets/CardItem.h"

#include "app/assets/ResourceMgr.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/equipment/WeaponInfoProp.h"

namespace game {

void CardItem::InitData(const CardModel& card) {
  InitData(*card.cardInfo, card.lv, card.star);
  // Has to come after the call above, which sets recordId to 0.
  recordId = card.id;
  GetObject().SetName("Card_" + std::to_string(card.id));
}

void CardItem::InitData(const CardInfo& card, int level, int star) {
  const GeneralInfo* general = card.generalInfo();
  if (!general) return;
  recordId = 0;
  cardid = card.id;
  SetFrame(card.quality);
  ResourceMgr::SetUISprite(headSprite, ResourceType::IconGHead, std::to_string(general->pic));
  countrySprite->SetSpriteName(CardAtlasSetDef::GetTeamSpByType(general->country));
  professionSprite->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(general->profession));
  lvSprite->SetText(level);
  if (nameLabel) LogicRebirth::SetIconInCardName(*nameLabel, card.id);
  updateStar(star);
}

void CardItem::SetFrame(int quality) {
  qualitySprite->SetSpriteName("g_q_" + std::to_string(quality));
}

void CardItem::updateStar(int count) {
  // Drops whole fives so that the highest stars fit. With ten places, 13 stars give 13 / 5 * 5 - 5
  // = 5, so stars 6 to 13 show; 15 give 10, so 11 to 15 show.
  const int skipped = count <= stars.Count() ? 0 : count / 5 * 5 - 5;
  for (int i = 0; i < stars.Count(); ++i) {
    const int number = skipped + i + 1;
    stars[i]->GetObject().SetActive(number <= count);
    if (number <= count) stars[i]->SetSpriteName(CardAtlasSetDef::getStarNameByNum(number));
  }
}

void CardItem::ShowPriority(std::optional<int> value) {
  priority->SetActive(value.has_value());
  if (value) priorityLabel->SetText(*value);
}

void CardItem::ShowWeapon(int weapon) {
  // A weapon without a row in the table hides the mark, just as 0 does.
  const auto row = weapon > 0 ? WeaponInfoPropInfoList::GetInfo(weapon) : std::nullopt;
  weaponMark->SetActive(row.has_value());
  if (row) weaponIcon->SetPath("ImgDivineTroops/" + row->pic);
}

// --- GuideCard

void GuideCard::Seek(int record) {
  wanted = record;
  Withdraw();
}

void GuideCard::Follow(CardItem& tile) {
  // Tiles are reused: the one that showed the wanted card may now hold another, and then the
  // button must let go of it. Other tiles change nothing.
  if (tile.recordId == wanted) {
    shown = tile;
    button.Bind(tile.GetObject());
  } else if (shown == &tile) {
    Withdraw();
  }
}

void GuideCard::Withdraw() {
  shown = {};
  button.Bind(nullptr);
}

}  // namespace game
