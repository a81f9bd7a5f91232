#pragma once
// Orders as lists of keys. A key is a field, a member function or any function of an entry:
//
//     std::ranges::stable_sort(equips, OrderBy(Desc(&NEQModel::rlv), Asc(&NEQModel::recordid)));
#include <algorithm>
#include <compare>
#include <functional>

namespace game {

/// Lower values first.
template <class Key>
constexpr auto Asc(Key key) {
  return [key](const auto& a, const auto& b) -> std::partial_ordering {
    return std::invoke(key, a) <=> std::invoke(key, b);
  };
}

/// Higher values first; of a flag, those that have it.
template <class Key>
constexpr auto Desc(Key key) {
  return [ascending = Asc(key)](const auto& a, const auto& b) { return ascending(b, a); };
}

/// Returns a "comes before" test. The first key that tells two entries apart decides.
template <class... Keys>
constexpr auto OrderBy(Keys... keys) {
  return [keys...](const auto& a, const auto& b) {
    std::partial_ordering order = std::partial_ordering::equivalent;
    (void)(((order = keys(a, b)) == 0) && ...);
    return order < 0;
  };
}

/// Sorts a short list by a test that is no strict order, such as "smaller by at least 1". The
/// standard sorts must not be given one.
template <class List, class Before>
void InsertionSort(List& list, Before before) {
  for (auto next = list.begin(); next != list.end(); ++next) {
    for (auto at = next; at != list.begin() && before(*at, *std::prev(at)); --at) {
      std::iter_swap(at, std::prev(at));
    }
  }
}

}  // namespace game
