#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

/// Why a step of a play did not hold.
struct PlayFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// One step as it is written: words between blanks, where quotes hold blanks together ("\n" in them
/// breaks the line) and "#" begins a comment.
class PlayLine {
 public:
  explicit PlayLine(std::string_view text);

  bool IsOver() const { return left.empty(); }
  std::string Word();  // throws at the end of the line
  double Number();     // throws if the next word is no number
  double Number(double otherwise) { return IsOver() ? otherwise : Number(); }
  std::string Rest();  // all that is left, without the quotes around it
  void End() const;    // fails when something is left

 private:
  std::string left;
};

}  // namespace engine
