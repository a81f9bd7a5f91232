/*
 * Works out what a carriage brings its owner or a robber, and finds the two highest qualities
 * among the carriages. Both reward lists start from a copy of `change_reward`, so the table's row
 * stays as it is.
 */
#include "features/pvp/model/EscortTables.h"

namespace game {
namespace {

int HighestQualityBelow(int limit) {
  int highest = -1;
  for (const CarryCarriageInfo& carriage : All<CarryCarriageInfo>()) {
    if (carriage.qua < limit) highest = std::max(highest, carriage.qua);
  }
  return highest;
}

}  // namespace

Items CarryCarriageInfo::Rewards() const {
  Items all = change_reward;
  all.insert(all.end(), reward.begin(), reward.end());
  if (exp < 1) return all;
  // Searches from the back: if escort experience is listed more than once, only the last entry
  // takes the value of `exp`.
  const auto last =
      std::ranges::find(all.rbegin(), all.rend(), ItemType::EscortExp, &ItemData::type);
  if (last != all.rend()) {
    last->num = exp;
  } else {
    all.emplace_back(ItemType::EscortExp, 1, exp);
  }
  return all;
}

Items CarryCarriageInfo::Loot(int percent) const {
  Items loot = change_reward;
  // Shares are rounded down: at 30 percent, 10 items give 3, while 3 give 0 and are dropped below.
  // The robber's experience is added afterwards and is not scaled.
  for (ItemData& item : loot) item.num = int(int64_t(item.num) * percent / 100);
  std::erase_if(loot, [](const ItemData& item) { return item.num == 0; });
  loot.emplace_back(ItemType::EscortExp, 1, atk_exp);
  return loot;
}

int CarryCarriageListInfo::GetMaxHorseLv() { return HighestQualityBelow(INT_MAX); }
// The limit itself is excluded, so qualities 1, 3, 5 and 5 give 3 here.
int CarryCarriageListInfo::GetSecondMaxLv() { return HighestQualityBelow(GetMaxHorseLv()); }

}  // namespace game
