#pragma once
#include <optional>
#include <string>

namespace game {

/// Unpacks what the client downloads.
class PellumAdapter {
 public:
  /// The file of this name out of an archive's bytes, whatever folder it has in there; of equal
  /// names the last one. None, and a log line, when the archive is broken or has no such file.
  static std::optional<std::string> Uncompress(std::string archive, std::string_view name);
};

}  // namespace game
