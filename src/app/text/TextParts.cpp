#include "app/text/TextParts.h"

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

TextParts::TextParts(std::string_view entry, char separator) : parts(SplitText(entry, separator)) {}

std::vector<TextParts> TextParts::Entries(std::string_view text, char entrySeparator,
                                          char fieldSeparator, int numbers) {
  std::vector<TextParts> entries;
  if (text == "0") return entries;
  for (const std::string& entry : SplitText(text, entrySeparator)) {
    if (entry.empty()) continue;
    TextParts fields(entry, fieldSeparator);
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

bool TextParts::IsInt(int index) const { return ParseInt(Text(index)).has_value(); }
int TextParts::Int(int index) const { return ToInt(Text(index)); }
float TextParts::Float(int index) const { return ToFloat(Text(index)); }
const std::string& TextParts::Text(int index) const {
  static const std::string none;
  return index >= 0 && index < Count() ? parts[size_t(index)] : none;
}

}  // namespace game
