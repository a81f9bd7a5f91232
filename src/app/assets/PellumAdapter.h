#pragma once
#include <optional>
#include <string>

namespace game {

/// Unpacks what the client downloads, and packs single files.
class PellumAdapter {
 public:
  /// The file of this name out of an archive's bytes, whatever folder it has in there; of equal
  /// names the last one. None, and a log line, when the archive is broken or has no such file.
  static std::optional<std::string> Uncompress(std::string archive, std::string_view name);

  /// An archive that holds the one file. False, and a log line, when it cannot be read or written.
  [[nodiscard]] static bool CompressFile(const std::string& file, const std::string& zip);
  /// Beside the file; the archive's path, or "" when there is none. The file goes only once the
  /// archive stands there.
  static std::string CompressFile(const std::string& file, bool deletesFile);
};

}  // namespace game
