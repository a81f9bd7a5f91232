#pragma once
#include <map>
#include <string>
#include <utility>

namespace game::world {

/// What the world remembers of a player beside his answers. A name begins with its feature:
/// `++notes.Number("arena/fights")`. What was never written is 0 or empty.
struct Notes {
  int& Number(const std::string& name) { return numbers[name]; }
  std::string& Text(const std::string& name) { return texts[name]; }
  int Number(const std::string& name) const {
    return numbers.contains(name) ? numbers.at(name) : 0;
  }
  std::string Text(const std::string& name) const {
    return texts.contains(name) ? texts.at(name) : "";
  }

  /// Returns true the first time that it is asked for a name: `if (!notes.Once("sign/3")) ...`
  bool Once(const std::string& name) { return std::exchange(numbers[name], 1) == 0; }

  /// A copy without what is 0 or empty.
  Notes Tidied() const {
    Notes tidy = *this;
    std::erase_if(tidy.numbers, [](const auto& note) { return note.second == 0; });
    std::erase_if(tidy.texts, [](const auto& note) { return note.second.empty(); });
    return tidy;
  }
  friend bool operator==(const Notes&, const Notes&) = default;

  std::map<std::string, int> numbers;
  std::map<std::string, std::string> texts;
};

}  // namespace game::world
