#include "engine/storage/Resources.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Looks beside the program and further up, since a build folder lies within the sources.
std::string FoundNearProgram() {
  std::error_code error;
  fs::path at = fs::read_symlink("/proc/self/exe", error).parent_path();
  for (; !error && at.has_relative_path(); at = at.parent_path()) {
    if (fs::is_directory(at / "assets", error)) return (at / "assets").native();
    error.clear();
  }
  return "assets";
}

std::string& ChosenFolder() {
  static std::string folder = FoundNearProgram();
  return folder;
}

}  // namespace

const std::string& Resources::Folder() { return ChosenFolder(); }
void Resources::SetFolder(std::string folder) { ChosenFolder() = std::move(folder); }

std::string Resources::FindFile(const std::string& path,
                                std::initializer_list<const char*> endings) {
  // Names come from tables and servers too.
  if (fs::path(path).is_absolute() || path.find("..") != path.npos) return "";
  for (const char* ending : endings) {
    std::string full = Folder() + "/" + path + ending;
    if (Files::Exists(full)) return full;
  }
  return "";
}

std::optional<std::string> Resources::ReadFile(const std::string& pathWithEnding) {
  const std::string file = FindFile(pathWithEnding, {""});
  if (!file.empty()) return Files::Read(file);
  Log::Warn("there is no resource " + pathWithEnding);
  return {};
}

std::optional<std::string> Resources::ReadText(const std::string& path) {
  const std::string file = FindFile(path, {".xml", ".txt"});
  if (!file.empty()) return Files::Read(file);
  Log::Warn("there is no text " + path);
  return {};
}

std::optional<Xml> Resources::ReadXml(const std::string& path) {
  const auto text = ReadFile(path + ".xml");
  if (!text) return {};
  std::string error;
  auto root = Xml::Parse(*text, &error);
  if (!root) Log::Error(path + ".xml, " + error);
  return root;
}

std::vector<std::string> Resources::List(const std::string& folder, const std::string& ending) {
  std::vector<std::string> names = Files::List(Folder() + "/" + folder, ending);
  for (std::string& name : names) {
    name = name.substr(Folder().size() + 1, name.size() - Folder().size() - 1 - ending.size());
  }
  return names;
}

}  // namespace engine
