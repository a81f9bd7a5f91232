#pragma once
#include "app/text/ItemData.h"
#include "app/text/TextParts.h"

namespace game {

/// Reads items that are packed with other marks than `ParseItems` knows: "2,0,50;8,77,2". A broken
/// entry is logged and left out.
inline Items ParsePackedItems(std::string_view text, char between, char within) {
  Items items;
  for (const TextParts& item : TextParts::Entries(text, between, within, 3)) {
    items.emplace_back(item.Int(0), item.Int(1), item.Int(2));
  }
  return items;
}

/// The same as an activity's value packs them, with letters: "2a0a50b8a77a2".
inline Items ParseLetteredItems(std::string_view text) { return ParsePackedItems(text, 'b', 'a'); }

}  // namespace game
