#pragma once
#include <algorithm>

#include "app/text/ItemData.h"

namespace game {

/// Joins equal items of both lists, in the order in which they first come.
inline Items Summed(const Items& items, const Items& more = {}) {
  Items sums;
  for (const Items* list : {&items, &more}) {
    for (const ItemData& item : *list) {
      const auto same = std::ranges::find_if(
          sums, [&](const ItemData& sum) { return sum.type == item.type && sum.id == item.id; });
      same == sums.end() ? sums.push_back(item) : void(same->num += item.num);
    }
  }
  return sums;
}

}  // namespace game
