#include "engine/storage/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

#include "engine/base/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

bool Fail(const std::string& what, const std::string& path, int error = errno) {
  Log::Error(what + " " + path + ": " + std::strerror(error));
  return false;
}

bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    bytes.remove_prefix(size_t(written));
  }
  return true;
}

}  // namespace

std::optional<std::string> Files::Read(const std::string& path) {
  std::error_code error;
  const auto size = fs::is_directory(path, error) ? 0 : fs::file_size(path, error);
  std::ifstream file(path, std::ios::binary);
  if (!file || error || fs::is_directory(path, error)) {
    Log::Warn("cannot read " + path);
    return {};
  }
  std::string bytes(size, '\0');
  file.read(bytes.data(), std::streamsize(size));
  bytes.resize(size_t(file.gcount()));
  return bytes;
}

bool Files::Write(const std::string& path, std::string_view bytes) {
  std::error_code error;
  const fs::path folder = fs::path(path).parent_path();
  if (!folder.empty()) fs::create_directories(folder, error);
  if (error) return Fail("cannot make the folder of", path, error.value());

  const std::string temporary = path + ".unfinished";
  unlink(temporary.c_str());  // a killed writer has left it
  const int file = open(temporary.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
  if (file < 0) return Fail("cannot write", path);
  const bool written = WriteAll(file, bytes) && fsync(file) == 0;
  const int reason = errno;
  close(file);
  if (!written || rename(temporary.c_str(), path.c_str()) != 0) {
    const int cause = written ? errno : reason;
    unlink(temporary.c_str());
    return Fail("cannot write", path, cause);
  }
  return true;
}

bool Files::Exists(const std::string& path) {
  std::error_code error;
  return fs::is_regular_file(path, error);
}

bool Files::Delete(const std::string& path) {
  std::error_code error;
  fs::remove(path, error);
  return !error || Fail("cannot delete", path, error.value());
}

bool Files::DeleteFolder(const std::string& path) {
  std::error_code error;
  fs::remove_all(path, error);
  return !error || Fail("cannot delete", path, error.value());
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view ending) {
  std::vector<std::string> found;
  std::error_code error;
  constexpr auto kSkipClosed = fs::directory_options::skip_permission_denied;
  for (fs::recursive_directory_iterator at(folder, kSkipClosed, error), end; !error && at != end;
       at.increment(error)) {
    std::error_code gone;
    if (at->is_regular_file(gone) && at->path().native().ends_with(ending)) {
      found.push_back(at->path().native());
    }
  }
  std::ranges::sort(found);
  return found;
}

std::optional<std::string> Files::Inside(const std::string& folder, std::string_view name) {
  const fs::path inner = fs::path(name).lexically_normal();
  const bool plain = !name.empty() && name.find('\0') == name.npos && inner.is_relative() &&
                     *inner.begin() != ".." && inner != ".";
  if (plain) {
    const fs::path full = fs::path(folder) / inner;
    std::error_code error;  // a link on the way may lead out as well
    const fs::path home = fs::weakly_canonical(folder, error);
    const fs::path real = error ? fs::path() : fs::weakly_canonical(full, error);
    if (!error && *real.lexically_relative(home).begin() != "..") return full.native();
  }
  Log::Error("refused a path that leaves its folder: " + std::string(name.substr(0, 200)));
  return {};
}

}  // namespace engine
