#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A regular expression over characters. Patterns come from tables too, so a bad one costs no more
/// than a log line, and no pattern can hold the client up: a search that takes too long finds
/// nothing.
class Pattern {
 public:
  enum Case { Exact, AnyCase };

  /// Returns nothing, with one log line, if the pattern is broken.
  static std::optional<Pattern> Compile(std::string_view pattern, Case letters = Exact);

  std::optional<std::string> Find(std::string_view text) const;  // the first match
  bool IsIn(std::string_view text) const { return Find(text).has_value(); }
  /// Puts `with` in place of every match.
  std::string Replace(std::string_view text, std::string_view with) const;

 private:
  struct Place {
    size_t begin, end;
  };
  std::optional<Place> Search(std::string_view text, size_t from, bool mayBeEmpty) const;
  std::shared_ptr<void> code;
};

}  // namespace engine
