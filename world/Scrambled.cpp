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
  std::u16string characters = engine::ToUtf16(*bytes);
  for (size_t i = 0; i < characters.size(); ++i) characters[i] ^= char16_t(key[i % kKeyLength]);
  // Each character stands behind the one that hides it.
  std::u16string plain;
  for (size_t i = 1; i < characters.size(); i += 2) plain += characters[i] ^ characters[i - 1];
  return engine::FromUtf16(plain);
}

}  // namespace game::world
