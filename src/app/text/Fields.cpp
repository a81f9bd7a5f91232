#include "app/text/Fields.h"

#include "app/log/Debugger.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {

using namespace engine;

std::vector<std::string> SplitText(std::string_view text, char separator) {
  std::vector<std::string> parts;
  if (text.empty()) return parts;
  for (const auto part : std::views::split(text, separator)) {
    parts.emplace_back(part.begin(), part.end());
  }
  return parts;
}

std::vector<int> ParseInts(std::string_view text, char separator) {
  std::vector<int> numbers;
  for (const std::string& part : SplitText(text, separator)) {
    if (const auto number = ParseInt(part)) {
      numbers.push_back(*number);
    } else {
      Debugger::LogError(Format("string is not int format={0}/splitStr={1}/c={2}", part, text,
                                std::string(1, separator)));
    }
  }
  return numbers;
}

Fields::Fields(std::string_view entry, char separator) : parts(SplitText(entry, separator)) {}

std::vector<Fields> Fields::Entries(std::string_view text, char entrySeparator, char fieldSeparator,
                                    int numbers) {
  std::vector<Fields> entries;
  if (text == "0") return entries;
  for (const std::string& entry : SplitText(text, entrySeparator)) {
    if (entry.empty()) continue;
    Fields fields(entry, fieldSeparator);
    int good = 0;
    while (good < numbers && fields.IsInt(good)) ++good;
    if (good == numbers) {
      entries.push_back(std::move(fields));
    } else {
      Debugger::LogWarning(Format("\"{0}\" is left out of \"{1}\"", entry, text));
    }
  }
  return entries;
}

bool Fields::IsInt(int index) const { return ParseInt(Text(index)).has_value(); }
int Fields::Int(int index) const { return ToInt(Text(index)); }
float Fields::Float(int index) const { return ToFloat(Text(index)); }
const std::string& Fields::Text(int index) const {
  static const std::string none;
  return index >= 0 && index < Count() ? parts[size_t(index)] : none;
}

}  // namespace game
