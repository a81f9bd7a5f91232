#include "ui/generals/CommonCard.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/CardModel.h"
#include "cards/model/QualityInfo.h"
#include "ui/generals/RebirthBadge.h"

namespace game {

void CommonCard::InitData(const GeneralInfo& general, int rebirth, int level, int quality,
                          int star) {
  ResourceMgr::SetUISprite(*headSprite, ResourceType::IconGHead, std::to_string(general.pic));
  SetCardRebirthIcon(headSprite->GetObject(), rebirth, {-37, 10, 0});
  qualitySprite->SetSpriteName("g_q_" + std::to_string(quality));
  lvSprite->SetText(level);
  if (const QualityInfo* row = QualityInfoList::GetQualityInfoById(quality)) {
    nameLabel->SetText(QualityInfoList::GetNameColorByQualityId(row->color) + general.name +
                       (row->lv < 1 ? "" : "+" + std::to_string(row->lv)));
  }

  const int profession = int(general.profession);
  const bool isOfThisWorld = general.country != 0 && profession != 0;
  countrySprite->GetObject().SetActive(isOfThisWorld);
  professionSprite->GetObject().SetActive(isOfThisWorld);
  if (isOfThisWorld) {
    countrySprite->SetSpriteName(CardAtlasSetDef::GetTeamSpByType(general.country));
    professionSprite->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(profession));
  }

  if (!starItem) {
    starItem = ResourceMgr::CreateGameObject("Game/CardLibrary/CardItemStar",
                                             headSprite->GetObject(), {-12, 38, 0});
  }
  updateStar(star);
}

void CommonCard::InitData(const CardInfo& card, int level, int star) {
  if (const GeneralInfo* general = card.generalInfo()) {
    InitData(*general, card.rebirth, level, card.quality, star);
  }
}

void CommonCard::InitData(const CardModel& card) { InitData(*card.cardInfo, card.lv, card.star); }

void CommonCard::InitData(const NpcInfo& npc) {
  if (const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(npc.g_id)) {
    InitData(*general, 0, npc.lv, npc.quality, 0);
  }
}

void CommonCard::updateStar(int number) {
  if (!starItem) return;
  for (int k = 1; k <= 10; ++k) {
    if (const Ref<Object> star = starItem->Find(std::to_string(k))) star->SetActive(k <= number);
  }
}

void CommonCard::SetLvColor(const std::string& color) {
  lvSprite->SetText("[" + color + "]" + lvSprite->Text() + "[-]");
}

void CommonCard::SetHelpIcon(bool value) { help->SetActive(value); }

}  // namespace game
