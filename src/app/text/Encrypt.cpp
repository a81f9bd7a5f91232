#include "app/text/Encrypt.h"

#include "app/time/TimeMgr.h"
#include "engine/storage/Bytes.h"
#include "engine/text/Utf8.h"
#include "engine/web/Address.h"

namespace game {
namespace {

constexpr size_t kKeyLength = 32;

/// Returns how many characters of the text stand before a character of the key.
size_t PlaceOf(size_t keyIndex, size_t length) {
  if (length < kKeyLength) return keyIndex < kKeyLength / 2 ? 0 : length / 2;
  return length / kKeyLength * (keyIndex + 1);
}

}  // namespace

std::string Encrypt::encrypt(std::string_view text, std::string_view key) {
  if (text.empty() || key.empty()) return "-1";
  const std::string keySum = Md5(key), noise = Md5(std::to_string(Random().Int(0, 31999)));
  std::string mixed;
  size_t count = 0;
  const auto add = [&](char32_t character) {
    AppendCharacter(mixed, character ^ char32_t(keySum[count++ % kKeyLength]));
  };
  while (!text.empty()) {
    const auto random = char32_t(noise[count / 2 % kKeyLength]);
    add(random);
    add(TakeCharacter(text) ^ random);  // whole, since half a rare one cannot be written
  }
  const std::string body = ToBase64(mixed);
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
