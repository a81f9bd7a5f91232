/*
 * Parses the packed texts of event values into tiers, rebate terms, wish terms and exchange
 * offers, and works out the rates and rewards that follow from them. Apart from ListedNumbers, the
 * parsers get a value that is already split and divide its parts further. Tiers, rebates and
 * wishes are read from part 1 on, while each part from 0 on can be a festive offer.
 */
#include "features/rewards/model/EventValues.h"

#include "app/text/PackedItems.h"

namespace game {

std::vector<int> ListedNumbers(std::string_view text) {
  return text == "0" ? std::vector<int>() : ParseInts(text);
}

std::vector<EventTier> EventTier::AllOf(const TextParts& value) {
  std::vector<EventTier> tiers;
  for (const TextParts& tier : TextParts::Entries(value.Text(1), 'c')) {
    const TextParts keys(tier.Text(0), ',');
    // A single key stands for both ends: "1,3" gives 1 to 3, and "4" gives 4 to 4.
    tiers.push_back({.key = keys.Int(0),
                     .lastKey = keys.Int(keys.Count() > 1 ? 1 : 0),
                     .reward = ParseLetteredItems(tier.Text(1)),
                     .limit = tier.Int(2)});
  }
  return tiers;
}

RebateTerms::RebateTerms(const TextParts& value)
    : oneneed(value.Int(1)),
      addNum(value.Float(2)),
      addMax(value.Float(3)),
      overMaxNum(value.Int(4)) {}

// With a step of 0.05 and a cap of 0.1, use 1 gives 5% and use 3 stays at 10%.
std::string RebateTerms::RateOf(int64_t use) const {
  return NumberText(std::min(addNum * float(use) * 100, addMax * 100)) + "%";
}

WishTerms::WishTerms(const TextParts& value) {
  const TextParts terms(value.Text(1), ':');
  needItemData = {terms.Int(0), terms.Int(1), terms.Int(2)};
  price = terms.Text(3);
  RewardCoeff = terms.Float(4);
  RewardMaxMultiple = terms.Float(5);
  for (const std::string& group : SplitText(value.Text(2), ':')) {
    ItemDataLists.push_back(ParseLetteredItems(group));
  }
}

float WishTerms::ScaleAfter(int rings) const {
  return std::min(RewardMaxMultiple, RewardCoeff * float(rings) + 1);
}

Items WishTerms::RewardAt(int position, float scale) const {
  if (position < 1 || position > std::ssize(ItemDataLists)) return {};
  Items items = ItemDataLists[size_t(position - 1)];
  // Rounds down, so 5 items at scale 1.5 become 7.
  for (ItemData& item : items) item.num = ToInt32(std::floor(float(item.num) * scale));
  return items;
}

// Counts to the next full multiple: with 10 needed, 23 counted gives 7, and 20 gives 10, never 0.
// A negative count is taken as 0.
std::optional<int> WishTerms::StillNeeded(int counted) const {
  if (needItemData.num < 1) return {};
  return needItemData.num - std::max(counted, 0) % needItemData.num;
}

std::vector<FestiveExchangeInfo> FestiveExchangeInfo::AllOf(const TextParts& value) {
  std::vector<FestiveExchangeInfo> offers;
  for (int i = 0; i < value.Count(); ++i) {
    const TextParts offer(value.Text(i), ':');
    const auto gain = TextParts::Entries(offer.Text(2), ',', '_', 4);
    // Skipping an offer without a gain is also what makes gain[0] below valid.
    if (!offer.IsInt(0) || gain.empty()) continue;

    FestiveExchangeInfo& info = offers.emplace_back();
    info.pos = offer.Int(0);
    for (const TextParts& cost : TextParts::Entries(offer.Text(1), ',', '_', 3)) {
      info.needItems.emplace_back(cost.Int(0), cost.Int(1), cost.Int(2));
    }
    info.getItems.emplace_back(gain[0].Int(0), gain[0].Int(1), gain[0].Int(2));
    info.allnum = gain[0].Int(3);
  }
  return offers;
}

}  // namespace game
