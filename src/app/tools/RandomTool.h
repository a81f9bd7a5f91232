#pragma once
#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/objects/Engine.h"

namespace game {

/// Picks out of lists, each place as likely as any other.
struct RandomTool {
  /// Picks one at random. Returns the type's default, such as null or 0, from an empty list.
  template <class List>
  static auto GetRandom(const List& list) {
    using Value = std::ranges::range_value_t<List>;
    const int size = int(std::ranges::size(list));
    if (size < 2) return size ? *std::ranges::begin(list) : Value{};
    return *std::ranges::next(std::ranges::begin(list), engine::Random().Int(0, size - 1));
  }

  /// Skips the excluded ones: returns the next other one from a place picked at random.
  template <class List, class Excluded>
  static auto GetRandom(const List& list, const Excluded& excluded) {
    using Value = std::ranges::range_value_t<List>;
    const int size = int(std::ranges::size(list));
    if (std::ranges::empty(excluded) || size == 0) return GetRandom(list);
    const int start = engine::Random().Int(0, size - 1);
    for (int i = 0; i < size; ++i) {
      const auto at = std::ranges::next(std::ranges::begin(list), (start + i) % size);
      if (std::ranges::find(excluded, *at) == std::ranges::end(excluded)) return Value(*at);
    }
    return Value{};
  }

  /// Picks so many from different places, in the order drawn. Returns the list itself if it has no
  /// more.
  template <class Value>
  static std::vector<Value> GetRandoms(std::vector<Value> list, int count) {
    if (count >= int(list.size())) return list;
    for (int i = 0; i < count; ++i) {
      std::swap(list[size_t(i)], list[size_t(engine::Random().Int(i, int(list.size()) - 1))]);
    }
    list.resize(size_t(std::max(count, 0)));
    return list;
  }
};

}  // namespace game
