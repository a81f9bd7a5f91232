#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Whole files of the client's own folders. A failure is told by the result and one log line.
class Files {
 public:
  static std::optional<std::string> Read(const std::string& path);

  /// Makes the folders, writes to PATH.unfinished and then takes the old file's place: after a
  /// power cut or on a full disk the old file still stands. A file has one writer at a time.
  [[nodiscard]] static bool Write(const std::string& path, std::string_view bytes);

  static bool Exists(const std::string& path);
  static bool Delete(const std::string& path);        // true when nothing is left there
  static bool DeleteFolder(const std::string& path);  // with all that lies in it

  /// Full paths of the files below a folder, in order of name.
  static std::vector<std::string> List(const std::string& folder, std::string_view ending = "");

  /// Returns the full path of something that a server, table or archive has named. Returns nothing,
  /// with one log line, if it would lie outside the folder.
  static std::optional<std::string> Inside(const std::string& folder, std::string_view name);
};

}  // namespace engine
