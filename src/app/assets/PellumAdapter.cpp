#include "app/assets/PellumAdapter.h"

#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

namespace game {

bool PellumAdapter::UncompressFile(const std::string& zip, const std::string& folder) {
  const auto archive = engine::Archive::Open(zip);
  if (!archive) return false;
  for (size_t i = 0; i < archive->Names().size(); ++i) {
    const std::string& entry = archive->Names()[i];
    const std::string name = entry.substr(entry.rfind('/') + 1);
    if (name.empty()) continue;  // a folder
    const auto path = engine::Files::Inside(folder, name);
    const auto bytes = path ? archive->Read(i) : std::nullopt;
    if (!bytes || !engine::Files::Write(*path, *bytes)) return false;
  }
  return true;
}

bool PellumAdapter::UncompressFile(const std::string& zip) {
  return UncompressFile(zip, std::filesystem::path(zip).parent_path());
}

}  // namespace game
