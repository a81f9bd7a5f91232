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
  /// Returns whether a tidied copy still holds the same.
  bool HoldSameAs(const Notes& tidy) const {
    return HoldSameAs(numbers, tidy.numbers) && HoldSameAs(texts, tidy.texts);
  }

  std::map<std::string, int> numbers;
  std::map<std::string, std::string> texts;

 private:
  template <class Value>
  static bool HoldSameAs(const std::map<std::string, Value>& notes,
                         const std::map<std::string, Value>& tidy) {
    auto next = tidy.begin();
    for (const auto& note : notes) {
      if (note.second == Value()) continue;
      if (next == tidy.end() || *next != note) return false;
      ++next;
    }
    return next == tidy.end();
  }
};

}  // namespace game::world
