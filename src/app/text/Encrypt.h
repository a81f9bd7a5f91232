#pragma once
#include <string>
#include <string_view>

namespace game {

/// How the web platform wants its questions packed. It hides nothing from anyone who looks: the key
/// travels along.
class Encrypt {
 public:
  /// A text scrambled with the server's time and escaped for an address; "-1" for an empty one.
  static std::string GetMD6(std::string_view content);

  static std::string encrypt(std::string_view text, std::string_view key);
};

}  // namespace game
