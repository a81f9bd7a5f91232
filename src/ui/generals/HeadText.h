#pragma once
#include <string>
#include <string_view>

namespace game {

/// The portrait of a player as servers write it: a kind ("g" a general's, "s" a special one), "_"
/// and the number of the picture.
struct HeadText {
  std::string kind;
  int id = 0;

  /// The ids for a text without "_", and for one whose part behind it is no number.
  struct Else {
    int missing = 0, broken = 0;
  };
  static HeadText Parse(std::string_view text, Else otherwise);
  static HeadText Parse(std::string_view text) { return Parse(text, {}); }
};

}  // namespace game
