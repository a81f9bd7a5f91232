#include "engine/storage/Folders.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>

#include "engine/text/Numbers.h"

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

std::string Folders::Unreadable(std::initializer_list<const char*> own) {
  std::error_code error;
  const auto isUnreadable = [&](const fs::path& path) {
    const int rights = fs::is_directory(path, error) ? R_OK | X_OK : R_OK;
    // A link is there also while it leads nowhere, such as to a drive that is not mounted.
    return fs::exists(fs::symlink_status(path, error)) &&
           faccessat(AT_FDCWD, path.c_str(), rights, AT_EACCESS) != 0;
  };
  fs::create_directories(Data(), error);
  if (!fs::is_directory(Data(), error) || isUnreadable(Data())) return Data();
  for (const char* name : own) {
    const fs::path path = fs::path(Data()) / name;
    if (isUnreadable(path)) return path;
    for (fs::directory_iterator at(path, error), end; !error && at != end; at.increment(error)) {
      const fs::path& file = at->path();
      const bool isNumbered = file.extension() == ".txt" && ParseInt(file.stem().native());
      if (isNumbered && isUnreadable(file)) return file;
    }
  }
  return "";
}

}  // namespace engine
