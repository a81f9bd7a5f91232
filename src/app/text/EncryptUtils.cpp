#include "app/text/EncryptUtils.h"

#include "app/text/Encrypt.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/web/Address.h"

namespace game {
namespace {

constexpr size_t kWindowStart = 16, kWindowLength = 205;
constexpr size_t kShortest = kWindowStart + kWindowLength;

}  // namespace

std::string EncryptUtils::GetMD6(std::string_view content, std::string_view key) {
  return engine::Escaped(Encrypt::encrypt(content, key));
}

std::string EncryptUtils::md5file(const std::string& path) {
  const auto bytes = engine::Files::Read(path);
  if (!bytes) throw std::runtime_error("md5file() fail, error:" + path);
  return engine::Md5(*bytes);
}

void EncryptUtils::ABEncrypt(std::span<uint8_t> bytes) {
  if (bytes.size() <= kShortest) return;
  for (uint8_t& byte : bytes.subspan(kWindowStart, kWindowLength)) byte = uint8_t(~byte);
}

}  // namespace game
