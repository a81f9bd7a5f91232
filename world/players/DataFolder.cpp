#include "world/players/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

namespace game::world {

DataFolder::DataFolder(const std::string& path) {
  std::error_code unwritable;  // the first save will say so
  std::filesystem::create_directories(path, unwritable);
  lockFile = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (lockFile < 0 || flock(lockFile, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  close(lockFile);
  throw std::runtime_error("the game is running already: its players in " + path + " are in use");
}

DataFolder::~DataFolder() {
  if (lockFile >= 0) close(lockFile);
}

}  // namespace game::world
