#pragma once

namespace game {

/// Names a numbered text and says how many arguments it takes. Declare it at the top of the file
/// that shows it, or in a header such as `OutcomeTexts.h` if several do. A test checks that each
/// has one name, and a wording that asks for no more arguments.
template <int Arguments = 0>
struct TextId {
  consteval explicit TextId(int number) : number(number) {}
  friend bool operator==(TextId, TextId) = default;

  int number;
};

}  // namespace game
