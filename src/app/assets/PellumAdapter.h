#pragma once
#include <optional>
#include <string>

namespace game {

/// Unpacks what the client downloads, and packs single files.
class PellumAdapter {
 public:
  /// Takes the file of this name out of an archive's bytes, whatever folder it lies in there; of
  /// equal names the last one. Returns nothing, with one log line, if the archive is broken or has
  /// no such file.
  static std::optional<std::string> Uncompress(std::string archive, std::string_view name);

  /// Packs one file into an archive. Returns false, with one log line, if it cannot be read or
  /// written.
  [[nodiscard]] static bool CompressFile(const std::string& file, const std::string& zip);
  /// Packs a file into an archive beside it. Returns the archive's path, or "" if that failed. The
  /// file is deleted only once the archive stands there.
  static std::string CompressFile(const std::string& file, bool deletesFile);
};

}  // namespace game
