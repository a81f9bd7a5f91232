#pragma once
#include <string>
#include <string_view>

namespace engine {

// Texts are UTF-8; what the player sees and types is counted in characters. Bytes that are no UTF-8
// count as one unknown character each.

/// Takes the first character off `rest`, which is not empty.
char32_t TakeCharacter(std::string_view& rest);
void AppendCharacter(std::string& text, char32_t character);

size_t CharacterCount(std::string_view text);
/// Returns so many characters from a place on, or fewer if the text ends before.
std::string_view CutCharacters(std::string_view text, size_t first, size_t count = size_t(-1));
inline std::string FirstCharacter(std::string_view text) {
  return std::string(CutCharacters(text, 0, 1));
}

/// Returns the length in UTF-16 units. `CutUtf16` returns the beginning that fits into so many, and
/// never half a character.
size_t Utf16Length(std::string_view text);
std::string_view CutUtf16(std::string_view text, size_t units);

std::u16string ToUtf16(std::string_view text);

}  // namespace engine
