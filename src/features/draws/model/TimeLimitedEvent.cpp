/*
 * Unpacks the text that defines a limited draw into prizes, chests, rank rewards and a picture,
 * and works out how full each chest's bar is. Parse splits the text into fields and each field
 * into entries, keeping chests in the order given, on which FillUpTo depends.
 */
#include "features/draws/model/TimeLimitedEvent.h"

#include "app/Toolkit.h"
#include "app/text/PackedItems.h"

namespace game {
namespace {

// The fields of the value, and the parts of its pool.
constexpr int kPoolField = 1, kChestsField = 2, kRanksField = 3, kPictureField = 4;
constexpr int kPrizesPart = 0, kLeastPointsPart = 5;

}  // namespace

std::string RankRewardInfo::rank() const {
  return first == last ? std::to_string(first) : Format("{0}-{1}", first, last);
}

TimeLimitedEvent TimeLimitedEvent::Parse(std::string_view value) {
  const TextParts fields(value, '|');
  const TextParts pool(fields.Text(kPoolField), 'd');
  TimeLimitedEvent event;
  event.rankingMinReward = pool.Int(kLeastPointsPart);
  event.picture = fields.Text(kPictureField);
  for (const TextParts& prize : TextParts::Entries(pool.Text(kPrizesPart), 'c')) {
    std::ranges::copy(ParseLetteredItems(prize.Text(1)), std::back_inserter(event.prizes));
  }
  for (const TextParts& chest : TextParts::Entries(fields.Text(kChestsField), 'c', ':', 1)) {
    event.chests.push_back({chest.Int(0), ParseLetteredItems(chest.Text(1))});
  }
  for (const TextParts& band : TextParts::Entries(fields.Text(kRanksField), 'c')) {
    const TextParts ranks(band.Text(0), '-');
    if (!ranks.IsInt(0)) continue;
    // A band of "4-10" gives 4 and 10; a lone "1" is both first and last.
    const int last = ranks.Int(ranks.IsInt(1) ? 1 : 0);
    event.rankRewards.push_back({ranks.Int(0), last, ParseLetteredItems(band.Text(1))});
  }
  return event;
}

float TimeLimitedEvent::FillUpTo(size_t chest, int points) const {
  const float from = chest == 0 ? 0 : float(chests[chest - 1].points);
  // The index must be that of an existing chest. With chests at 100 and 300, 150 points fill the
  // second bar to 50/200 = 0.25. These two tests also keep the divisor above zero.
  if (points >= chests[chest].points) return 1;
  if (float(points) <= from) return 0;
  return (float(points) - from) / (float(chests[chest].points) - from);
}

}  // namespace game
