#include "engine/storage/Folders.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string Usual() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && data[0] == '/') return std::string(data) + "/three-kingdoms";
  const char* home = std::getenv("HOME");
  return home && home[0] == '/' ? std::string(home) + "/.local/share/three-kingdoms" : "";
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

std::string Folders::Unreadable() {
  const auto isReadable = [](const fs::path& path, int rights) {
    return faccessat(AT_FDCWD, path.c_str(), rights, AT_EACCESS) == 0 ||
           errno == ENOENT;  // a link that leads nowhere
  };
  std::error_code error;
  fs::create_directories(Data(), error);
  if (!fs::is_directory(Data(), error) || !isReadable(Data(), R_OK | X_OK)) return Data();
  for (fs::recursive_directory_iterator at(Data(), error), end; !error && at != end;
       at.increment(error)) {
    if (!isReadable(at->path(), at->is_directory(error) ? R_OK | X_OK : R_OK)) return at->path();
  }
  return "";
}

}  // namespace engine
