#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace game {

/// The scrambling of `Encrypt` with a key of one's own, and what belongs to files.
class EncryptUtils {
 public:
  /// Escaped for an address; "-1" for an empty text or key.
  static std::string GetMD6(std::string_view content, std::string_view key);

  /// The sum of a file's bytes in 32 lower-case digits. Throws when it cannot be read.
  static std::string md5file(const std::string& path);

  /// Turns over some bytes near the beginning, so that other programs do not know the file. Done
  /// twice it changes nothing.
  static void ABEncrypt(std::span<uint8_t> bytes);
  static void ABDecrypt(std::span<uint8_t> bytes) { ABEncrypt(bytes); }
};

}  // namespace game
