/*
 * Turns a pattern with numbered placeholders into one text. FormatAll copies the plain parts and
 * splits each placeholder into an index and a form; FormatArgument::Text writes the chosen value,
 * and InForm fits numbers to the form. Numbers are shaped as decimal text, so rounding starts from
 * the digits that NumberText shows.
 */
#include "engine/text/Format.h"

#include "engine/text/Numbers.h"

namespace engine {
namespace {

constexpr size_t kMostDigits = 30;  // a form may come from outside

// Rounds the plain decimal digits, half away from zero, so that 0.35 gives 0.4 whatever its bits.
std::string Rounded(const std::string& whole, std::string decimals, size_t count) {
  // Only the first dropped digit decides. With whole "9", decimals "96" and count 1, the 6 rounds
  // up, "99" turns into "00" and a 1 goes in front: "100", which InForm splits into 10.0.
  const bool up = decimals.size() > count && decimals[count] >= '5';
  decimals.resize(count, '0');
  std::string digits = whole + decimals;
  if (!up) return digits;
  size_t i = digits.size();
  while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
  if (i == 0) return "1" + digits;
  ++digits[i - 1];
  return digits;
}

std::string InForm(std::string number, std::string_view form) {
  // NaN and the infinities contain letters and are returned unshaped.
  if (form.empty() || number.find_first_not_of("-.0123456789") != number.npos) return number;
  const size_t formPoint = std::min(form.find('.'), form.size());
  const auto zeros = [](std::string_view part) {
    return std::min(size_t(std::ranges::count(part, '0')), kMostDigits);
  };
  // Counts the zeros and ignores other characters: "0,0" has two before the point, so 5 becomes
  // "05".
  const size_t least = zeros(form.substr(0, formPoint)), places = zeros(form.substr(formPoint));
  const bool grouped = form.substr(0, formPoint).find(',') != form.npos;

  const bool negative = number.starts_with('-');
  if (negative) number.erase(0, 1);
  const size_t point = std::min(number.find('.'), number.size());
  const std::string decimals = point < number.size() ? number.substr(point + 1) : "";
  std::string digits = Rounded(number.substr(0, point), decimals, places);
  const bool zero = digits.find_first_not_of('0') == digits.npos;

  std::string whole = digits.substr(0, digits.size() - places);
  // Leading zeros come back only as far as the form asks: 0 is "0.00" in "0.00", but ".00" in
  // "#.00".
  whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
  if (whole.size() < least) whole.insert(0, least - whole.size(), '0');
  if (grouped) {
    // Works from the right, so that a new comma shifts no place still to come: 1234567, 1234,567,
    // 1,234,567.
    for (size_t i = whole.size(); i > 3; i -= 3) whole.insert(i - 3, ",");
  }
  if (places > 0) whole += "." + digits.substr(digits.size() - places);
  // -0.04 in "0.0" rounds to zero and loses its sign.
  return negative && !zero ? "-" + whole : whole;
}

}  // namespace

std::string FormatArgument::Text(std::string_view form) const {
  if (const auto* text = std::get_if<std::string_view>(&value)) return std::string(*text);
  if (const auto* time = std::get_if<WallTime>(&value)) {
    return form.empty() ? time->Text() : time->Text(form);
  }
  if (const auto* number = std::get_if<float>(&value)) return InForm(NumberText(*number), form);
  if (const auto* number = std::get_if<double>(&value)) return InForm(NumberText(*number), form);
  return InForm(std::to_string(std::get<int64_t>(value)), form);
}

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments) {
  std::string text;
  size_t at = 0;
  while (at < pattern.size()) {
    const size_t brace = std::min(pattern.find_first_of("{}", at), pattern.size());
    text += pattern.substr(at, brace - at);
    at = brace;
    if (at == pattern.size()) break;
    if (at + 1 < pattern.size() && pattern[at + 1] == pattern[at]) {
      text += pattern[at];
      at += 2;
      continue;
    }
    // A lone "}" or an unclosed "{" leaves `inside` empty, so ParseInt finds no index and just the
    // brace is copied. Past that check `end` is therefore a real place.
    const size_t end = pattern[at] == '{' ? pattern.find('}', at) : pattern.npos;
    const std::string_view inside = pattern.substr(at + 1, end == pattern.npos ? 0 : end - at - 1);
    const size_t colon = std::min(inside.find(':'), inside.size());
    const auto index = ParseInt(inside.substr(0, colon));
    if (!index || *index < 0) {
      text += pattern[at++];
      continue;
    }
    if (size_t(*index) < arguments.size()) {
      text += arguments[size_t(*index)].Text(inside.substr(std::min(colon + 1, inside.size())));
    }
    at = end + 1;
  }
  return text;
}

}  // namespace engine
