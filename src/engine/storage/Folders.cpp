#include "engine/storage/Folders.h"

#include <cstdlib>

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

}  // namespace engine
