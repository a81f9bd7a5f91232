#pragma once
#include <string>

namespace game {

/// Unpacks what the client downloads.
class PellumAdapter {
 public:
  static constexpr const char* Extension = "zip";

  /// Puts every file of an archive into the folder itself, whatever folders it had in the archive;
  /// of equal names the last one stays. False, and a log line, when something is broken.
  [[nodiscard]] static bool UncompressFile(const std::string& zip, const std::string& folder);
  /// Into the folder that holds the archive.
  [[nodiscard]] static bool UncompressFile(const std::string& zip);
};

}  // namespace game
