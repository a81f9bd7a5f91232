#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// A zip archive to read from. What it holds may come from outside, so a file that would unpack to
/// more bytes than the limit is refused.
class Archive {
 public:
  /// Returns nothing, with one log line, if the file is missing or no archive.
  static std::optional<Archive> Open(const std::string& path);
  static std::optional<Archive> FromBytes(std::string bytes);

  /// Returns the names in the archive's order; a folder's name ends with "/".
  const std::vector<std::string>& Names() const { return names; }
  /// Returns nothing, with one log line, if the file is damaged or too large.
  std::optional<std::string> Read(size_t index, size_t limit = 256 << 20) const;
  /// Returns nothing, without a log line, if there is no such file.
  std::optional<std::string> Read(std::string_view name) const;

  /// The same files always give the same bytes.
  static std::string Pack(const std::vector<std::pair<std::string, std::string>>& files);

 private:
  std::shared_ptr<void> handle;
  std::vector<std::string> names;
};

}  // namespace engine
