/*
 * Packs the update files in memory and answers web requests for them. The first request packs the
 * table bundles, lists their checksums and sizes, and derives one version number from them; the
 * results stay in a map that later requests read. A name missing there is looked for on disk as a
 * poster, a page or a notice, and otherwise gets a 404. As the map is filled once per object,
 * tables changed later are not packed again.
 */
#include "world/AssetHost.h"

#include <filesystem>

#include "app/assets/Bundle.h"
#include "app/assets/TableFiles.h"
#include "engine/draw/pictures/Pixels.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"

namespace game::world {
namespace {

/// The posters of events are kept as drawings, but a client takes only pixels from the web.
std::string PaintPoster(std::string_view svg) {
  // A drawing that yields no pixels becomes an empty text.
  const auto pixels = engine::Pixels::Draw(svg, 920, 480);
  return pixels ? engine::ToPng(pixels->width, pixels->height, pixels->rgba) : "";
}

using namespace engine;
namespace fs = std::filesystem;

constexpr const char* kHead = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n";

std::string UpperCase(std::string text) {
  // The letters go in as unsigned char, since toupper is undefined for negative values.
  std::ranges::transform(text, text.begin(),
                         [](unsigned char letter) { return std::toupper(letter); });
  return text;
}

}  // namespace

void AssetHost::PackAll() {
  const TableFiles tables = TableFiles::WithMade(files + "/tables");
  std::string list = kHead + std::string("<files>\n"), all;
  for (const std::string& name : tables.Bundles()) {
    const std::string bundle = Bundle::Pack(tables, name);
    const std::string md5 = UpperCase(Md5(bundle));
    const std::string zip = Archive::Pack({{name + ".assetbundle", bundle}});
    // The checksum is of the bundle before zipping, but the size is that of the zip. Its first 8
    // digits serve as the version of this one file.
    list += Format("  <f p=\"{0}.zip\" v=\"{1}\" m=\"{2}\" s=\"{3}\"/>\n", name, md5.substr(0, 8),
                   md5, zip.size());
    packed[name + ".zip"] = zip;
    // The joined sums depend on the order of Bundles(), and so does the version below. Its twelve
    // hex digits are 48 bits, so they fit: "00000000000a" would be 10.
    all += md5;
  }
  packed["version.xml"] = list + "</files>\n";
  // Other contents are another version; the client only asks whether it is the one that it has.
  const uint64_t version = std::stoull(Md5(all).substr(0, 12), nullptr, 16);
  const std::string notice = Notice();
  packed["client.xml"] =
      kHead +
      Format("<client><version>{0}</version><notice>{1}</notice></client>\n", version, notice);
}

/// Returns the newest notice of an update, by name, or "" if the folder is empty.
std::string AssetHost::Notice() const {
  const auto notices = Files::List(files + "/notices", ".txt");
  return notices.empty() ? "" : fs::path(notices.back()).stem().string();
}

HttpAnswer AssetHost::Serve(const std::string& name) {
  // The map is empty only before the first packing, as PackAll adds version.xml even without a
  // bundle.
  if (packed.empty()) PackAll();
  const auto found = packed.find(name);
  if (found != packed.end()) return {found->second};
  const bool isPoster = name.starts_with("pictures/") && name.ends_with(".png");
  const bool isPage = name.starts_with("pages/") && name.ends_with(".html");
  // pictures/fair.png is painted from pictures/fair.svg, a page is read from its own path, and
  // other names are looked for in notices/.
  const auto file = isPoster
                        ? Files::Inside(files, fs::path(name).replace_extension(".svg").string())
                        : Files::Inside(isPage ? files : files + "/notices", name);
  if (file && Files::Exists(*file)) {
    const std::string bytes = *Files::Read(*file);
    return {isPoster ? PaintPoster(bytes) : bytes};
  }
  return {.body = "there is no " + name, .status = 404};
}

}  // namespace game::world
