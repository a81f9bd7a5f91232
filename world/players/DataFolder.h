#pragma once
#include <string>

namespace game::world {

/// Holds the folder of the saves for one world, so that no second one writes over them.
class DataFolder {
 public:
  /// Throws if another world holds the folder.
  explicit DataFolder(const std::string& path);
  ~DataFolder();
  DataFolder(const DataFolder&) = delete;

 private:
  int lockFile = -1;
};

/// Renames a save that cannot be read, so that nothing is written over it, and logs why.
void SetAside(const std::string& file, const std::string& why);

}  // namespace game::world
