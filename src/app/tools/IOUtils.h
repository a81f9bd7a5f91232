#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/Look.h"

namespace engine {
class Camera;
class Picture;
class Xml;
}  // namespace engine

namespace game {

/// Work on files and folders of the client's data, beyond what `engine::Files` does. Everything
/// here answers whether it was done, and logs why not.
class IOUtils {
 public:
  /// Tells `Logger` when it begins and when the file stands there.
  static bool WriteFile(const std::string& file, std::string_view bytes);
  /// Writes an element as a document of its own, indented with tabs.
  static bool WriteFile(const std::string& file, const engine::Xml& root);
  static bool CopyFile(const std::string& source, const std::string& destination, bool overwrite,
                       bool delSource = false);
  static bool DeleteFile(const std::string& file);
  /// Returns true if both hold the same bytes, and false if one of them is missing.
  static bool FileEqual(const std::string& one, const std::string& other);

  /// Files that are there already are replaced. Entries whose path holds one of the texts are left
  /// out with all that lies in them. Nothing happens without a source.
  static bool CopyDirectory(const std::string& source, const std::string& destination,
                            const std::vector<std::string>& ignored = {});
  /// Deletes all that lies in the folder, which itself stays.
  static bool ClearDirectory(const std::string& folder);

  enum SearchOption { TopDirectoryOnly, AllDirectories };
  /// Returns the files in order of name. "*" and "?" stand for any letters in a pattern. Endings
  /// have their dot.
  static std::vector<std::string> GetFiles(const std::string& folder, const std::string& pattern,
                                           SearchOption where,
                                           const std::vector<std::string>& ignoredEndings = {});

  /// Writes a picture in its own size, drawn with a look, as "FOLDER/NAME.png".
  static bool SavePNG(const engine::Picture& picture, const engine::Look& look,
                      const std::string& folder, const std::string& pngName);
  /// What a camera has drawn into its picture.
  static bool SavePNG(const engine::Camera& camera, const std::string& folder,
                      const std::string& pngName);
};

}  // namespace game
