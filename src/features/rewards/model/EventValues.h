#pragma once
// What the events of the hubs pack into their values. Each takes the value split at "|".
#include "app/Toolkit.h"

namespace game {

/// Returns the numbers of a list such as "3|5"; "0" and "" are empty lists.
std::vector<int> ListedNumbers(std::string_view text);

/// An entry "key:items[:limit]" of the value's second part, where "c" separates the entries.
struct EventTier {
  int key = 0;      // an amount of gold, a day, or a first rank
  int lastKey = 0;  // the last rank of "first,last", else the key
  Items reward;
  int limit = 0;  // how often it can be claimed

  static std::vector<EventTier> AllOf(const TextParts& value);
};

/// Each `oneneed` gold that are counted give one chance of a rebate.
struct RebateTerms {
  explicit RebateTerms(const TextParts& value);

  int Chances(int counted, int uses) const { return oneneed > 0 ? counted / oneneed - uses : 0; }
  int TowardsNext(int counted) const { return oneneed > 0 ? counted % oneneed : 0; }
  /// Returns "15%" for the use of this number, counted from 1.
  std::string RateOf(int64_t use) const;

  int oneneed;
  float addNum, addMax;  // the rate's step and its cap, as shares of 1
  int overMaxNum;        // the most uses
};

/// The ring of the wish pool.
struct WishTerms {
  static constexpr int MAXNUM = 9;

  explicit WishTerms(const TextParts& value);

  float ScaleAfter(int rings) const;
  /// Returns the items of a position from 1, multiplied; empty for a position without a group.
  Items RewardAt(int position, float scale) const;
  /// Returns the position whose reward was won by a wish that ended on this one.
  static int PassedBefore(int position) { return position == 1 ? MAXNUM : position - 1; }
  /// Returns how many of the needed item are missing; nothing if the value names no count.
  std::optional<int> StillNeeded(int counted) const;

  ItemData needItemData;
  std::string price;
  float RewardCoeff = 0, RewardMaxMultiple = 0;
  std::vector<Items> ItemDataLists;
};

/// An offer of the festive exchange.
struct FestiveExchangeInfo {
  int pos = 0;
  Items needItems, getItems;
  int allnum = 0, getnum = 0;  // trades allowed and made

  static std::vector<FestiveExchangeInfo> AllOf(const TextParts& value);
};

}  // namespace game
