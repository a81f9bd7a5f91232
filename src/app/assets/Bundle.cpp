#include "app/assets/Bundle.h"

#include "engine/storage/Files.h"

namespace game {

std::shared_ptr<Bundle> Bundle::Open(const std::string& path) {
  if (!engine::Files::Exists(path))
    return nullptr;  // nothing is downloaded before the first update
  auto archive = engine::Archive::Open(path);
  return archive ? std::shared_ptr<Bundle>(new Bundle(std::move(*archive))) : nullptr;
}

Bundle::Bundle(engine::Archive opened) : archive(std::move(opened)) {
  const auto& names = archive.Names();
  for (size_t i = 0; i < names.size(); ++i) {
    places.emplace(std::filesystem::path(names[i]).stem().string(), i);
  }
}

std::optional<std::string> Bundle::Read(const std::string& name) const {
  const auto found = places.find(name);
  if (found != places.end()) return archive.Read(found->second);
  if (!name.empty() || places.empty()) return {};
  return archive.Read(size_t(0));
}

}  // namespace game
