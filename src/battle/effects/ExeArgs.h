#pragma once
#include "battle/model/skills/SkillDetailInfo.h"

namespace game {

/// The arguments of a cast, buff, affect or trigger, read by position. One that is missing or
/// malformed is logged once with its row and position, and reads as 0, false or "".
class ExeArgs {
 public:
  /// Names a row in the log: "skill 4201, buff 420101".
  struct Row {
    int skill = 0;
    const char* kind = "";
    int id = 0;
  };
  ExeArgs(std::span<const std::string> texts, Row row) : texts(texts), row(row) {}

  int Count() const { return int(texts.size()); }
  /// Returns true when the argument is there and not empty.
  bool Has(int index) const {
    return index >= 0 && index < Count() && !texts[size_t(index)].empty();
  }

  const std::string& Text(int index) const;
  int Int(int index) const;
  float Float(int index) const;
  bool Flag(int index) const { return Text(index) == "1"; }
  template <class Enum>
  Enum Get(int index) const {
    return Enum(Int(index));
  }

  // --- Lists joined by "|"; an empty argument is an empty list

  std::vector<std::string> Texts(int index) const;
  std::vector<int> Ints(int index) const;
  std::vector<float> Floats(int index) const;
  /// Reads "2:0.5|30:-0.2".
  std::vector<std::pair<int, float>> Pairs(int index) const;
  /// All arguments from one position on.
  std::vector<int> IntsFrom(int first) const;

  // --- Effects. An empty path means no effect, and the verbs of a scope skip it.

  /// Reads "path|attachment|length" from one argument; the length is 5 unless given.
  EffectInfo Effect(int index) const;
  /// Reads it from two or three arguments.
  EffectInfo Effect(int path, int attachment, std::optional<int> length = {}) const;

  /// Logs once that an argument, or something else that the row must have, is wrong.
  void Complain(int index, std::string_view what) const;

 private:
  int ReadInt(int index, std::string_view text) const;
  float ReadFloat(int index, std::string_view text) const;

  std::span<const std::string> texts;
  Row row;
};

}  // namespace game
