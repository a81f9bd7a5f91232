#include "app/text/Encrypt.h"

#include "app/time/TimeMgr.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Utf8.h"
#include "engine/web/Address.h"

namespace game {
namespace {

constexpr size_t kKeyLength = 32;

/// Each character XOR the key's, which begins again at its end.
std::u16string Crossed(std::u16string text, std::string_view key) {
  for (size_t i = 0; i < text.size(); ++i) text[i] ^= char16_t(key[i % key.size()]);
  return text;
}

/// Returns how many characters of the text stand before a character of the key.
size_t PlaceOf(size_t keyIndex, size_t length) {
  if (length < kKeyLength) return keyIndex < kKeyLength / 2 ? 0 : length / 2;
  return length / kKeyLength * (keyIndex + 1);
}

}  // namespace

std::string Encrypt::encrypt(std::string_view text, std::string_view key) {
  if (text.empty() || key.empty()) return "-1";
  const std::string keySum = Md5(key), noise = Md5(std::to_string(Random().Int(0, 31999)));
  std::u16string mixed;
  for (const char16_t character : ToUtf16(text)) {
    const char16_t random = char16_t(noise[mixed.size() / 2 % noise.size()]);
    mixed += {random, char16_t(character ^ random)};
  }
  const std::string body = ToBase64(FromUtf16(Crossed(mixed, keySum)));
  std::string packed;
  size_t taken = 0;
  for (size_t i = 0; i < kKeyLength; ++i) {
    const size_t place = PlaceOf(i, body.size());
    packed += body.substr(taken, place - taken) + keySum[i];
    taken = place;
  }
  return packed + body.substr(taken);
}

std::string Encrypt::GetMD6(std::string_view content) {
  return Escaped(encrypt(content, std::to_string(ServerNow().value)));
}

}  // namespace game
