/*
 * Turns the text arguments of a row into numbers, lists and effects. `Text` checks the position,
 * `ReadInt` and `ReadFloat` convert, and the list readers split first and then convert part by
 * part. Bad input never stops the caller: it goes to `Complain` and yields a neutral value.
 */
#include "battle/effects/ExeArgs.h"

namespace game {
namespace {

// Shared by all readers, since a row may be read anew for each cast or buff.
struct ArgumentComplaints {
  std::set<std::string> logged;
};

}  // namespace

void ExeArgs::Complain(int index, std::string_view what) const {
  const std::string line =
      Format("skill {0}, {1} {2}, position {3}: {4}", row.skill, row.kind, row.id, index, what);
  // Only a line that is new to the set is logged. The same fault at another position makes another
  // line, and so is logged too.
  if (Service<ArgumentComplaints>().logged.insert(line).second) Log::Error(line);
}

const std::string& ExeArgs::Text(int index) const {
  // Static, because the caller gets a reference that must outlive the call.
  static const std::string kNothing;
  if (index >= 0 && index < Count()) return texts[size_t(index)];
  Complain(index, "the argument is missing");
  return kNothing;
}

int ExeArgs::ReadInt(int index, std::string_view text) const {
  const auto number = ParseInt(text);
  // `Text` has already complained about a position past the end, so a second line is spared.
  if (!number && index < Count()) Complain(index, Format("\"{0}\" is no whole number", text));
  return number.value_or(0);
}

float ExeArgs::ReadFloat(int index, std::string_view text) const {
  const auto number = ParseFloat(text);
  // Infinity and NaN count as malformed, so they cannot spread into amounts or times.
  if (number && std::isfinite(*number)) return *number;
  if (index < Count()) Complain(index, Format("\"{0}\" is no number", text));
  return 0;
}

int ExeArgs::Int(int index) const { return ReadInt(index, Text(index)); }
float ExeArgs::Float(int index) const { return ReadFloat(index, Text(index)); }
std::vector<std::string> ExeArgs::Texts(int index) const { return SplitText(Text(index)); }

std::vector<int> ExeArgs::Ints(int index) const {
  std::vector<int> numbers;
  // A malformed part becomes 0 and keeps its place: "2|x|5" gives 2, 0, 5.
  for (const std::string& part : Texts(index)) numbers.push_back(ReadInt(index, part));
  return numbers;
}

std::vector<float> ExeArgs::Floats(int index) const {
  std::vector<float> numbers;
  for (const std::string& part : Texts(index)) numbers.push_back(ReadFloat(index, part));
  return numbers;
}

std::vector<std::pair<int, float>> ExeArgs::Pairs(int index) const {
  std::vector<std::pair<int, float>> pairs;
  for (const std::string& part : Texts(index)) {
    const TextParts pair(part, ':');
    pairs.emplace_back(ReadInt(index, pair.Text(0)), ReadFloat(index, pair.Text(1)));
  }
  return pairs;
}

std::vector<int> ExeArgs::IntsFrom(int first) const {
  std::vector<int> numbers;
  // With five arguments and a `first` of 3 it reads positions 3 and 4. A start past the end gives
  // an empty list without a complaint.
  for (int index = first; index < Count(); ++index) numbers.push_back(Int(index));
  return numbers;
}

EffectInfo ExeArgs::Effect(int index) const {
  // An effect is optional here, so a missing or empty argument is not logged.
  if (!Has(index)) return {};
  const TextParts fields(Text(index), '|');
  return {fields.Text(0), ReadInt(index, fields.Text(1)),
          fields.Count() > 2 ? ReadFloat(index, fields.Text(2)) : EffectInfo::kSeconds};
}

EffectInfo ExeArgs::Effect(int path, int attachment, std::optional<int> length) const {
  const float seconds = length && Has(*length) ? Float(*length) : EffectInfo::kSeconds;
  // Returns before the attachment is read, so a row without an effect draws no complaint about
  // that.
  if (Text(path).empty()) return {.length = seconds};
  return {Text(path), Int(attachment), seconds};
}

}  // namespace game
