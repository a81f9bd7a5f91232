/*
 * Reads and writes UTF-8 one character at a time and measures or cuts texts in characters or
 * UTF-16 units. TakeCharacter does all decoding, and the counting and cutting functions just call
 * it until their view is empty or their limit is reached. The cuts return views into the given
 * text, so broken bytes stay in them unchanged.
 */
#include "engine/text/Utf8.h"

namespace engine {
namespace {

constexpr char32_t kUnknown = 0xFFFD;

size_t UnitsOf(char32_t character) { return character > 0xFFFF ? 2 : 1; }
bool IsSurrogate(char32_t character) { return character >= 0xD800 && character < 0xE000; }

}  // namespace

char32_t TakeCharacter(std::string_view& rest) {
  const auto first = static_cast<unsigned char>(rest.front());
  // 0x80 to 0xC1 cannot begin a character: they are continuation bytes, or leads that could only
  // spell ASCII in two bytes.
  const size_t length = first < 0x80   ? 1
                        : first < 0xC2 ? 0
                        : first < 0xE0 ? 2
                        : first < 0xF0 ? 3
                                       : 4;
  // The mask keeps the payload of the lead byte. E2 82 AC starts with 2, grows to 0x82 and ends as
  // 0x20AC.
  char32_t character = length < 2 ? first : first & (0x7F >> length);
  bool valid = length > 0 && length <= rest.size() && first < 0xF5;
  for (size_t i = 1; valid && i < length; ++i) {
    const auto next = static_cast<unsigned char>(rest[i]);
    valid = (next & 0xC0) == 0x80;
    character = character << 6 | (next & 0x3F);
  }
  // The least value for each length; a smaller one was written with too many bytes, such as E0 80
  // 80.
  constexpr char32_t kLeast[] = {0, 0, 0x80, 0x800, 0x10000};
  valid = valid && character >= kLeast[length] && character <= 0x10FFFF && !IsSurrogate(character);
  // A broken sequence costs one byte only, so E2 followed by "A" gives the unknown character and
  // then "A". Something is removed each time, which ends the callers' loops.
  rest.remove_prefix(valid ? length : 1);
  return valid ? character : kUnknown;
}

void AppendCharacter(std::string& text, char32_t character) {
  // Keeps the output valid UTF-8 whatever number comes in.
  if (character > 0x10FFFF || IsSurrogate(character)) character = kUnknown;
  if (character < 0x80) {
    text += char(character);
    return;
  }
  const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  constexpr char32_t kLead[] = {0, 0xC0, 0xE0, 0xF0};
  // The shift binds tighter than the "or": 0x20AC with two more bytes gives E2, then 82 and AC.
  text += char(kLead[more] | character >> 6 * more);
  for (int i = more - 1; i >= 0; --i) text += char(0x80 | (character >> 6 * i & 0x3F));
}

size_t CharacterCount(std::string_view text) {
  size_t count = 0;
  for (; !text.empty(); ++count) TakeCharacter(text);
  return count;
}

std::string_view CutCharacters(std::string_view text, size_t first, size_t count) {
  for (; first > 0 && !text.empty(); --first) TakeCharacter(text);
  std::string_view rest = text;
  for (; count > 0 && !rest.empty(); --count) TakeCharacter(rest);
  // The difference in size is the number of bytes that the second loop took.
  return text.substr(0, text.size() - rest.size());
}

size_t Utf16Length(std::string_view text) {
  size_t units = 0;
  while (!text.empty()) units += UnitsOf(TakeCharacter(text));
  return units;
}

std::string_view CutUtf16(std::string_view text, size_t units) {
  std::string_view rest = text;
  while (!rest.empty()) {
    const std::string_view before = rest;
    const size_t needed = UnitsOf(TakeCharacter(rest));
    // Stops before a character that needs more than is left: a letter and an emoji cut to 2 units
    // give the letter alone.
    if (needed > units) return text.substr(0, text.size() - before.size());
    units -= needed;
  }
  return text;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  while (!text.empty()) {
    const char32_t character = TakeCharacter(text);
    if (character <= 0xFFFF) {
      units += char16_t(character);
    } else {
      // 0xD7C0 is 0xD800 less the 0x40 that 0x10000 leaves after the shift. U+1F600 becomes D83D
      // DE00.
      units += char16_t(0xD7C0 + (character >> 10));
      units += char16_t(0xDC00 | (character & 0x3FF));
    }
  }
  return units;
}

}  // namespace engine
