#include "cards/model/choosing/CardGroups.h"

#include "app/tools/OrderBy.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/ReadXmlCardInfo.h"

namespace game {
namespace {

/// What both orders agree on; the greater rank comes first.
std::array<int, 4> RankOf(const CardModel& card, GROUP_TYPE grouping) {
  const PROFESSION profession = card.generalInfo->profession;
  const int kind = profession == God ? 0 : profession == God2 ? 1 : 2;
  const CardInfo& row = *card.cardInfo;
  if (grouping == GROUP_TYPE::Level) return {row.rebirth, kind, card.lv, row.quality};
  return {row.rebirth, kind, row.quality, card.lv};
}

/// A card beside its keys, so that a sort works them out once and follows no pointer.
struct RankedCard {
  bool inCorps;
  std::array<int, 4> rank;
  int general, record;
  CardRecord card;
};

template <class Order>
void SortRanked(CardRecords& cards, GROUP_TYPE grouping, Order order) {
  std::vector<RankedCard> ranked;
  ranked.reserve(cards.size());
  for (CardRecord& card : cards) {
    ranked.push_back({card->InCorps(), RankOf(*card, grouping), card->cardInfo->g_id, card->id,
                      std::move(card)});
  }
  std::ranges::sort(ranked, order);
  std::ranges::move(ranked | std::views::transform(&RankedCard::card), cards.begin());
}

/// The title of a group takes the place of the first card of its first line.
void AddCardLines(CardLines& lines, const CardRecords& cards, int perLine) {
  auto next = cards.begin();
  const auto take = [&](int count) {
    const auto from = std::exchange(next, std::ranges::next(next, count, cards.end()));
    return CardRecords(from, next);
  };
  if (!lines.empty() && lines.back().cms.empty()) lines.back().cms = take(perLine - 1);
  while (next != cards.end()) lines.push_back({.cms = take(perLine)});
}

}  // namespace

void SortForBag(CardRecords& cards, GROUP_TYPE grouping) {
  SortRanked(cards, grouping,
             OrderBy(Desc(&RankedCard::inCorps), Desc(&RankedCard::rank), Asc(&RankedCard::general),
                     Asc(&RankedCard::record)));
}

void SortForPicker(CardRecords& cards, GROUP_TYPE grouping) {
  SortRanked(
      cards, grouping,
      OrderBy(Desc(&RankedCard::rank), Desc(&RankedCard::general), Desc(&RankedCard::record)));
}

CardLines GroupCards(const CardRecords& cards, GROUP_TYPE grouping, int perLine) {
  CardLines lines;
  const bool byCountry = grouping == GROUP_TYPE::Country;
  if (!byCountry && grouping != GROUP_TYPE::Profession) {
    AddCardLines(lines, cards, perLine);
    return lines;
  }
  std::map<int, CardRecords> groups;
  for (const CardRecord& card : cards) {
    groups[byCountry ? card->generalInfo->country : card->generalInfo->profession].push_back(card);
  }
  for (const int key : byCountry ? ReadXmlCardInfo::Countries() : ReadXmlCardInfo::Professions()) {
    const auto group = groups.extract(key);
    if (!group) continue;
    lines.push_back({.title = GetTitleById(key, grouping),
                     .icon = byCountry ? CardAtlasSetDef::GetCountryTitleSp(key)
                                       : CardAtlasSetDef::GetProfessionSpByType(key),
                     .isTitle = true});
    AddCardLines(lines, group.mapped(), perLine);
  }
  return lines;
}

std::string GetTitleById(int key, GROUP_TYPE grouping) {
  switch (grouping) {
    case GROUP_TYPE::Country:
      return ReadXmlCardInfo::GetCardCounty()[key];
    case GROUP_TYPE::Profession:
      return ReadXmlCardInfo::GetProfessionByPro(key);
    case GROUP_TYPE::Quality: {
      const QualityInfo* quality = QualityInfoList::GetQualityInfoById(key);
      return quality ? quality->desc : "";
    }
    case GROUP_TYPE::Level:
      if (key == 0 || key == 10 || key == 20) return Format("{0}-{1}", key, key + 10);
      return key == 30 ? Format(">{0}", key) : "";
  }
  return "";
}

}  // namespace game
