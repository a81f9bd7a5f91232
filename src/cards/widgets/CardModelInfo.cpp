/*
 * Fills a large card, either from a card id or from a general and a quality. The first way uses
 * the second for picture, frame, country and profession, then puts the coloured name, the rebirth
 * and the stars on top. An id without a card or a general leaves everything as it was.
 */
#include "cards/widgets/CardModelInfo.h"

#include "app/assets/ResourceMgr.h"
#include "app/tables/CountryDef.h"
#include "cards/LogicRebirth.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/CardTexts.h"
#include "cards/model/QualityInfo.h"

namespace game {

void CardModelInfo::InitData(int cardId) {
  const CardInfo* card = CardInfoList::GetCardInfoById(cardId);
  const GeneralInfo* general = card ? card->generalInfo() : nullptr;
  if (!general) return;
  InitData(*general, card->quality);
  // Must follow the call above, which writes the plain name into the same label.
  SetModelName(*mName, *card);
  const QualityInfo* quality = card->qualityInfo();
  // White is colour 1 and earns no star; colour 4 earns three. A card without quality data gets
  // none.
  SetModelStar(quality ? quality->color - 1 : 0);
}

void CardModelInfo::InitData(const GeneralInfo& general, int quality) {
  mName->SetText(general.name);
  const int country = general.country == 0 ? CountryDef::CountryId_Q : general.country;
  mCamp->SetSpriteName(Format("label_13_{0}", country));
  mProfessional->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(general.profession));
  mTexture->SetSpriteName(Format("fm{0}", quality));
  ResourceMgr::SetUISprite(mTextureModel, ResourceType::IconGHead, std::to_string(general.pic));
}

void CardModelInfo::SetModelName(Label& name, const CardInfo& card) {
  LogicRebirth::SetNameColor(name, card);
  const Ref<Object> title = name.Find("rebirth_title");
  if (!title) return;
  // Set both ways, so that a label used again for a card without rebirth loses the title.
  title->SetActive(card.rebirth > 0);
  const Ref<Label> words = title->FirstBelow<Label>(Sweep::All);
  if (words && card.rebirth > 0) words->SetText(Text(kTimesReborn, card.rebirth));
}

void CardModelInfo::SetModelStar(int count) {
  constexpr int kMostStars = 6;
  stars.Show(std::min(count, kMostStars), [](Row&, int) {});
}

}  // namespace game
