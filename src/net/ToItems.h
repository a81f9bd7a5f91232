#pragma once
#include "app/text/ItemData.h"

namespace game {

/// Any list of a server whose entries have a type, an id and a num.
template <class List>
Items ToItems(const List& entries) {
  Items items;
  items.reserve(size_t(entries.size()));
  for (const auto& entry : entries) items.emplace_back(entry.type(), entry.id(), entry.num());
  return items;
}

}  // namespace game
