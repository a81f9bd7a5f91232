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

}  // namespace game::world
