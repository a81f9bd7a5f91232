#pragma once

namespace game {

/// Names a numbered text and says how many arguments it takes. Declare it at the top of the file
/// that shows it; a test checks that its wording exists and asks for no more arguments.
///
///     constexpr TextId kSold{1300};
///     constexpr TextId<1> kAskSellForCoins{4231};
template <int Arguments = 0>
struct TextId {
  consteval explicit TextId(int number) : number(number) {}
  friend bool operator==(TextId, TextId) = default;

  int number;
};

}  // namespace game
