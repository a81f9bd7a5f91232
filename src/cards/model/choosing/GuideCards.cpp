#include "cards/model/choosing/GuideCards.h"

#include "app/tables/CountryDef.h"
#include "cards/model/QualityInfo.h"

namespace game {

int GetGuideCard(const CardRecords& cards, int country, int level) {
  const int king = country == CountryDef::CountryId_Shu  ? CountryDef::King_Shu
                   : country == CountryDef::CountryId_Wu ? CountryDef::King_Wu
                                                         : CountryDef::King_Wei;
  const auto best = std::ranges::max_element(cards, {}, [&](const CardRecord& card) {
    const CardInfo& row = *card->cardInfo;
    return std::tuple(!card->IsMaterial(), row.max_lv <= level, card->InPveCorps(),
                      row.g_id == king, row.quality);
  });
  return best == cards.end() || (*best)->IsMaterial() ? 0 : (*best)->id;
}

int GetGuideStoneCard(const CardRecords& cards) {
  const auto fits = [](const CardRecord& card) {
    return card->cardInfo->quality >= QualityInfoList::blueQuality && !card->IsMaterial();
  };
  const auto best = std::ranges::max_element(cards, {}, [&](const CardRecord& card) {
    return std::tuple(fits(card), card->InCorps(), card->cardInfo->quality);
  });
  return best != cards.end() && fits(*best) ? (*best)->id : 0;
}

int GetGuideRecordCard(const CardRecords& cards) {
  const auto isFielded = [&](const CardRecord& card) {
    return std::ranges::any_of(cards, [&](const CardRecord& one) {
      return one->InPveCorps() && one->cardInfo->g_id == card->cardInfo->g_id;
    });
  };
  const auto first = std::ranges::find_if(
      cards, [&](const CardRecord& card) { return !card->IsMaterial() && !isFielded(card); });
  return first == cards.end() ? 0 : (*first)->id;
}

}  // namespace game
