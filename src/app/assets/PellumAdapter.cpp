#include "app/assets/PellumAdapter.h"

#include "engine/base/Log.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"

namespace game {

std::optional<std::string> PellumAdapter::Uncompress(std::string archive, std::string_view name) {
  const auto opened = engine::Archive::FromBytes(std::move(archive));
  if (!opened) return {};
  const auto& names = opened->Names();
  for (size_t i = names.size(); i-- > 0;) {
    if (names[i].substr(names[i].rfind('/') + 1) == name) return opened->Read(i);
  }
  engine::Log::Error(engine::Format("the archive does not hold {0}", name));
  return {};
}

bool PellumAdapter::CompressFile(const std::string& file, const std::string& zip) {
  auto bytes = engine::Files::Read(file);
  if (!bytes) return false;
  const std::string name = std::filesystem::path(file).filename();
  return engine::Files::Write(zip, engine::Archive::Pack({{name, std::move(*bytes)}}));
}

std::string PellumAdapter::CompressFile(const std::string& file, bool deletesFile) {
  const std::string zip = std::filesystem::path(file).replace_extension("zip");
  if (zip == file || !CompressFile(file, zip)) return "";
  if (deletesFile && !engine::Files::Delete(file)) return "";
  return zip;
}

}  // namespace game
