#include "engine/storage/Folders.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

std::string Usual() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && data[0] == '/') return std::string(data) + "/three-kingdoms";
  const char* home = std::getenv("HOME");
  return std::string(home ? home : "/tmp") + "/.local/share/three-kingdoms";
}

std::string& Chosen() {
  static std::string folder = Usual();
  return folder;
}

}  // namespace

const std::string& Folders::Data() { return Chosen(); }
void Folders::SetData(std::string folder) { Chosen() = std::move(folder); }

bool Folders::Lock() {
  std::error_code ignored;
  std::filesystem::create_directories(Data(), ignored);
  const int folder = open(Data().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) return true;  // nothing can be written there either, and each attempt says so
  if (flock(folder, LOCK_EX | LOCK_NB) == 0) return true;  // it stays open to hold the lock
  const bool isTaken = errno == EWOULDBLOCK;
  close(folder);
  return !isTaken;
}

}  // namespace engine
