#pragma once
#include "app/text/Fields.h"
#include "app/text/ItemData.h"

namespace game {

/// Reads items as an activity's value packs them, with letters between the numbers:
/// "2a0a50b8a77a2". A broken entry is logged and left out.
inline Items ParseLetteredItems(std::string_view text) {
  Items items;
  for (const Fields& item : Fields::Entries(text, 'b', 'a', 3)) {
    items.emplace_back(item.Int(0), item.Int(1), item.Int(2));
  }
  return items;
}

}  // namespace game
