#pragma once
#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/text/Numbers.h"

namespace game::world {

/// One line of a list that is written by hand: words between blanks.
struct ListLine {
  std::string place;  // file and line
  std::vector<std::string> words;

  [[noreturn]] void Fail(const std::string& why) const {
    throw std::runtime_error(place + ": " + why);
  }
  bool Has(size_t index) const { return index < words.size(); }
  /// These throw, with the line's place, if the word is missing or is no number.
  const std::string& Word(size_t index) const {
    if (!Has(index)) Fail("the line is too short");
    return words[index];
  }
  int Int(size_t index) const {
    const auto number = engine::ParseInt(Word(index));
    return number ? *number : (Fail(Word(index) + " is no whole number"), 0);
  }
  float Float(size_t index) const {
    const auto number = engine::ParseFloat(Word(index));
    return number ? *number : (Fail(Word(index) + " is no number"), 0);
  }
  /// Returns VALUE of the word "NAME=VALUE", or `otherwise` if there is none.
  std::string Option(const std::string& name, const std::string& otherwise) const {
    const auto word =
        std::ranges::find_if(words, [&](auto& one) { return one.starts_with(name + "="); });
    return word == words.end() ? otherwise : word->substr(name.size() + 1);
  }
};

/// The lines that hold words. "#" begins a comment.
inline std::vector<ListLine> ReadList(const std::string& file) {
  std::vector<ListLine> lines;
  std::ifstream text(file);
  int number = 0;
  for (std::string written; std::getline(text, written);) {
    ListLine line{file + ":" + std::to_string(++number), {}};
    std::istringstream words(written.substr(0, written.find('#')));
    for (std::string word; words >> word;) line.words.push_back(word);
    if (line.Has(0)) lines.push_back(std::move(line));
  }
  return lines;
}

}  // namespace game::world
