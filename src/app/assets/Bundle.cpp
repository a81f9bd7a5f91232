#include "app/assets/Bundle.h"

#include "engine/storage/Files.h"

namespace game {

std::shared_ptr<Bundle> Bundle::Open(const std::string& path) {
  auto archive = engine::Archive::Open(path);
  return archive ? std::shared_ptr<Bundle>(new Bundle(std::move(*archive))) : nullptr;
}

Bundle::Bundle(engine::Archive opened) : archive(std::move(opened)) {
  const auto& names = archive.Names();
  for (size_t i = 0; i < names.size(); ++i) {
    places.emplace(std::filesystem::path(names[i]).stem().string(), i);
  }
}

std::string Bundle::Pack(const std::string& folder) {
  std::vector<std::pair<std::string, std::string>> assets;
  for (const std::string& file : engine::Files::List(folder)) {
    assets.emplace_back(std::filesystem::path(file).filename(),
                        engine::Files::Read(file).value_or(""));
  }
  return engine::Archive::Pack(assets);
}

bool Bundle::PackAll(const std::string& sources, const std::string& target) {
  namespace fs = std::filesystem;
  for (const fs::directory_entry& folder : fs::directory_iterator(sources)) {
    if (!folder.is_directory()) continue;
    const auto files = engine::Files::List(folder.path());
    const fs::path path = fs::path(target) / (folder.path().filename().string() + ".assetbundle");
    std::error_code missing;
    const auto packed = fs::last_write_time(path, missing);
    const auto isOlder = [&](const std::string& file) {
      return fs::last_write_time(file) < packed;
    };
    if (!missing && std::ranges::all_of(files, isOlder)) continue;
    if (!engine::Files::Write(path, Pack(folder.path()))) return false;
  }
  return true;
}

std::optional<std::string> Bundle::Read(const std::string& name) const {
  const auto found = places.find(name);
  if (found != places.end()) return archive.Read(found->second);
  if (!name.empty() || places.empty()) return {};
  return archive.Read(size_t(0));
}

}  // namespace game
