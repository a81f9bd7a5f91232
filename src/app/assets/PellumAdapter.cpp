#include "app/assets/PellumAdapter.h"

#include "engine/base/Log.h"
#include "engine/storage/Archive.h"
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

}  // namespace game
