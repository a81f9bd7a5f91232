#include "world/Scrambled.h"

#include "engine/storage/Bytes.h"
#include "engine/text/Utf8.h"

namespace game::world {
namespace {

constexpr size_t kKeyLength = 32;

/// Parts the key from the text that it was strewn into.
std::pair<std::string, std::string> Parted(std::string_view mixed) {
  std::string key, text;
  const size_t length = mixed.size() - kKeyLength;  // of the text
  if (length < kKeyLength) {
    const size_t half = kKeyLength / 2, first = length / 2;
    key.append(mixed.substr(0, half)).append(mixed.substr(half + first, half));
    text.append(mixed.substr(half, first)).append(mixed.substr(half + first + half));
    return {key, text};
  }
  const size_t step = length / kKeyLength;
  for (size_t i = 0; i < mixed.size(); ++i) {
    const bool isKey = key.size() < kKeyLength && i % (step + 1) == step;
    (isKey ? key : text) += mixed[i];
  }
  return {key, text};
}

}  // namespace

std::string Unscrambled(std::string_view mixed) {
  if (mixed.size() <= kKeyLength) return "";
  const auto [key, text] = Parted(mixed);
  const auto bytes = engine::FromBase64(text);
  if (!bytes) return "";
  std::string plain;
  char32_t before = 0;  // each character stands behind the one that hides it
  size_t place = 0;
  for (std::string_view rest = *bytes; !rest.empty(); ++place) {
    const char32_t character = engine::TakeCharacter(rest) ^ char32_t(key[place % kKeyLength]);
    if (place % 2 == 1) engine::AppendCharacter(plain, character ^ before);
    before = character;
  }
  return plain;
}

}  // namespace game::world
