#pragma once
#include <algorithm>
#include <cmath>

namespace game {

/// Works out where the entries of a long list stand, and which of them its few items show. It is
/// plain arithmetic along the way that the list scrolls: 0 is where the first entry begins.
struct ListWindow {
  float slot = 100;  // room of one entry
  float view = 100;  // what can be seen at once
  float edge = 0;    // how much of that is soft at each end
  int count = 0;

  /// Enough items to cover the view wherever it stands.
  int Items() const { return int(view / slot) + 2; }
  float Length() const { return slot * float(count); }
  float Seen() const { return view - 2 * edge; }
  float Middle(int index) const { return slot * (float(index) + 0.5f); }

  /// How far the list can be scrolled.
  float Furthest() const { return std::max(Length() - Seen(), 0.0f); }

  /// An entry to begin with, which may lie between two, such that the view is full from there.
  float Clamped(float first) const { return std::clamp(first, 0.0f, Furthest() / slot); }

  /// The entry that a place lies in, counted in entries.
  int Nearest(float place) const { return std::clamp(int(place), 0, std::max(count - 1, 0)); }

  /// The entry of the first item when the view begins with `first`: one before it, so that it can
  /// be scrolled into sight at once.
  int FirstItem(float first) const {
    return std::min(std::max(int(first) - 1, 0), std::max(count - Items(), 0));
  }

  /// How far to scroll to have an entry in the middle of the view.
  float Centred(int index) const { return Middle(index) - Seen() / 2; }

  /// The entry that an item shows once the list is scrolled this far. One that has drifted more
  /// than half of all items away from the middle goes round to the other end, as long as there is
  /// an entry for it.
  int Recycled(int index, float scrolled, int items) const {
    const float half = slot * float(items) / 2;
    const float away = Middle(index) - (scrolled + Seen() / 2);
    if (std::abs(away) <= half) return index;
    const int rounds = int(std::ceil((std::abs(away) - half) / (2 * half)));
    const int room = away < 0 ? (count - 1 - index) / items : index / items;
    const int turn = std::max(std::min(rounds, room), 0) * items;
    return away < 0 ? index + turn : index - turn;
  }
};

}  // namespace game
