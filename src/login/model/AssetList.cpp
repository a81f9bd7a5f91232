#include "login/model/AssetList.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Xml.h"

namespace game {

using namespace engine;

std::optional<AssetVersion> AssetVersion::Parse(std::string_view xml) {
  const auto root = Xml::Parse(xml);
  const auto version = root ? root->Child("version") : std::nullopt;
  if (!version || Trimmed(version->Text()).empty()) return {};
  const auto notice = root->Child("notice");
  return AssetVersion{std::string(Trimmed(version->Text())), notice ? notice->Text() : ""};
}

std::optional<AssetList> AssetList::Parse(std::string_view xml) {
  const auto root = Xml::Parse(xml);
  if (!root) return {};
  AssetList list;
  for (const Xml& entry : root->Children()) {
    AssetFile file{.archive = entry.Get("p"), .version = entry.Get("v"), .md5 = entry.Get("m")};
    const std::filesystem::path path = std::filesystem::path(file.archive).lexically_normal();
    if (!path.has_filename()) {
      Log::Warn(Format("line {0} of the file list names no file", entry.Line()));
      continue;
    }
    file.bundle = std::filesystem::path(path).replace_extension("assetbundle").native();
    file.size = std::max(0, ToInt(entry.Get("s")));  // it only moves the bar
    list.files.push_back(std::move(file));
  }
  if (list.files.empty()) return {};
  return list;
}

const AssetFile* AssetList::FindBundle(std::string_view bundle) const {
  const auto found = std::ranges::find(files, bundle, &AssetFile::bundle);
  return found == files.end() ? nullptr : &*found;
}

}  // namespace game
