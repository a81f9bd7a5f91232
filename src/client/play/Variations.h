#pragma once
#include <functional>
#include <string>
#include <vector>

#include "net/MessageCodec.h"

namespace game {

/// Sets one field of a message to an extreme.
struct Variation {
  std::string name;  // "item.num = -1"
  std::function<void(Message&)> apply;
};

/// Returns the extremes of each field of this message's class: largest, smallest, -1 and 0, broken
/// texts, empty and long lists. In a list the first entry is changed, and made if there is none.
std::vector<Variation> VariationsOf(const Message& message);

}  // namespace game
