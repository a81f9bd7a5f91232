#include "app/assets/Bundle.h"

#include "app/assets/TableFiles.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Xml.h"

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

std::string Bundle::Pack(const TableFiles& sources, const std::string& bundle) {
  std::vector<std::pair<std::string, std::string>> assets;
  for (const std::string& name : sources.TablesOf(bundle)) {
    auto table = sources.Read(bundle + "/" + name);
    if (!table) continue;
    std::string error;
    if (table->fileName.ends_with(".xml") && !engine::Xml::Parse(table->text, &error)) {
      table->mistakes.push_back(table->fileName + ", " + error);
    }
    for (const std::string& mistake : table->mistakes) engine::Log::Warn(mistake);
    assets.emplace_back(std::move(table->fileName), std::move(table->text));
  }
  return engine::Archive::Pack(assets);
}

bool Bundle::PackAll(const std::string& folder, const std::string& target) {
  const TableFiles sources = TableFiles::WithMade(folder);
  return std::ranges::all_of(sources.Bundles(), [&](const std::string& bundle) {
    const std::string path = target + "/" + bundle + ".assetbundle";
    if (!engine::Files::Write(path, Pack(sources, bundle))) return false;
    using enum std::filesystem::perms;  // other users may run the client too
    std::filesystem::permissions(path, group_read | others_read,
                                 std::filesystem::perm_options::add);
    return true;
  });
}

bool Bundle::CopyPacked(const std::string& target) {
  std::error_code error;
  const auto program = std::filesystem::read_symlink("/proc/self/exe", error);
  std::filesystem::create_directories(target, error);
  using enum std::filesystem::copy_options;
  std::filesystem::copy(program.parent_path() / "bundles", target, recursive | overwrite_existing,
                        error);
  if (error) engine::Log::Error("cannot copy the bundles to " + target + ": " + error.message());
  return !error;
}

std::optional<std::string> Bundle::Read(const std::string& name) const {
  const auto found = places.find(name);
  if (found != places.end()) return archive.Read(found->second);
  if (!name.empty() || places.empty()) return {};
  return archive.Read(size_t(0));
}

}  // namespace game
