#include "engine/draw/pictures/PictureLibrary.h"

#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/draw/pictures/Raster.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Fields.h"
#include "engine/storage/Resources.h"
#include "engine/text/Xml.h"

namespace engine {
namespace {

constexpr size_t kMostRasterBytes = 32 << 20;  // those of all screens take 17 MB in a small window

}  // namespace

PictureLibrary::PictureLibrary() {
  Engine::Get().At(Phase::Input, [this] {
    std::erase_if(awaited, [](const Picture* picture) { return !picture->FinishDrawn(); });
  });
  Service<Window>().resized.Add(*this, [this] { rasters.clear(); });
}

void PictureLibrary::Await(const Picture& picture) {
  if (std::ranges::find(awaited, &picture) == awaited.end()) awaited.push_back(&picture);
}

std::shared_ptr<Raster> PictureLibrary::RasterOf(const Picture& picture, glm::ivec2 size) {
  KeptRaster& wanted = rasters[{&picture, size.x, size.y}];
  wanted.lastUse = ++rasterUses;
  if (wanted.raster) return wanted.raster;
  const Rect view{picture.origin.x, picture.origin.y, picture.size.x, picture.size.y};
  const auto raster = wanted.raster = std::make_shared<Raster>(picture.bytes, view, size);
  const auto bytesKept = [this] {
    size_t bytes = 0;
    for (const auto& [key, one] : rasters) bytes += one.raster->BytesKept();
    return bytes;
  };
  while (bytesKept() > kMostRasterBytes && rasters.size() > 1) {
    rasters.erase(std::ranges::min_element(rasters, {},
                                           [](const auto& entry) { return entry.second.lastUse; }));
  }
  return raster;
}

std::shared_ptr<const Picture> PictureLibrary::Load(const std::string& path,
                                                    const std::string& colors,
                                                    const std::string& words) {
  const auto [entry, isNew] = known.try_emplace({path, colors, words});
  if (!isNew) return entry->second;
  const std::string file = Resources::FindFile(path, {".svg", ".png", ".jpg"});
  if (file.empty()) {
    Log::Warn("there is no picture " + path);
    return nullptr;
  }
  const std::string ending = std::filesystem::path(file).extension();
  std::string bytes = Resources::ReadFile(path + ending).value_or("");
  if (ending == ".svg" && !colors.empty()) ExchangeColors(bytes, colors, path);
  const std::shared_ptr<Picture> picture = Read(path + ending, std::move(bytes));
  if (picture) picture->words = words;
  return entry->second = picture;
}

std::shared_ptr<Picture> PictureLibrary::Read(std::string name, std::string bytes) {
  const std::shared_ptr<Picture> picture(new Picture);
  picture->name = std::move(name);
  picture->bytes = std::move(bytes);
  if (picture->name.ends_with(".svg")) return ReadSvg(*picture) ? picture : nullptr;
  auto pixels = Pixels::Decode(picture->bytes);
  if (!pixels) {
    Log::Error(picture->name + " is no picture that can be shown");
    return nullptr;
  }
  picture->size = {pixels->width, pixels->height};
  return picture;
}

std::shared_ptr<const Picture> PictureLibrary::Blank(Vector2 size) {
  const std::shared_ptr<Picture> picture(new Picture);
  picture->size = size;
  return picture;
}

std::shared_ptr<const Picture> PictureLibrary::Painted(std::shared_ptr<Page> page, Vector2 size) {
  const std::shared_ptr<Picture> picture(new Picture);
  picture->painted = std::move(page);
  picture->size = size;
  return picture;
}

bool PictureLibrary::ReadSvg(Picture& picture) {
  std::string error;
  const auto root = Xml::Parse(picture.bytes, &error);
  std::array<float, 4> view{};
  if (root) {
    std::istringstream numbers(root->Get("viewBox"));
    numbers.imbue(std::locale::classic());
    for (float& number : view) numbers >> number;
    if (view[2] <= 0 || view[3] <= 0)
      error = "line " + std::to_string(root->Line()) + ": no viewBox";
  }
  if (!error.empty()) {
    Log::Error(picture.name + ", " + error);
    return false;
  }
  picture.isDrawing = true;
  picture.hasLines = picture.bytes.find("stroke") != std::string::npos;
  picture.origin = {view[0], view[1]};
  picture.size = {view[2], view[3]};

  ReadComment(picture);
  return true;
}

/// Borders, pixels and the place of words stand in the first comment, where the drawing's author
/// sees them.
void PictureLibrary::ReadComment(Picture& picture) {
  std::string_view comment = picture.bytes;
  comment.remove_prefix(std::min(comment.find("<!--"), comment.size()));
  comment = comment.substr(0, comment.find("-->"));
  const auto after = [&](std::string_view word) {
    const size_t at = comment.find(word);
    return std::istringstream(
        std::string(at == comment.npos ? "" : comment.substr(at + word.size())));
  };
  Picture::Borders& nine = picture.nine;
  after("nine ") >> nine.left >> nine.top >> nine.right >> nine.bottom;
  after("pixels ") >> picture.fixedPixels.x >> picture.fixedPixels.y;

  Picture::WordsPlace place;
  std::istringstream words = after("words ");
  std::string color, shadow;
  if (words >> place.at.x >> place.at.y >> place.size >> color) {
    words >> shadow;
    place.color = Color::Parse(color.substr(0, 7)).value_or(Color());
    place.shadow = Color::Parse(shadow.substr(0, 7));
    picture.wordsPlace = place;
  } else {
    picture.wordsPlace = {.at = picture.size / 2.0f, .size = picture.size.y / 2};
  }
}

// --- Sets of colours: "pal jade #c9402f=#2f8a73 #962c22=#1f6454"

void PictureLibrary::ReadColorSets() {
  std::istringstream lines(Resources::ReadText("kit/palettes").value_or(""));
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string kind, name;
    if (!(words >> kind >> name) || kind != "pal") continue;
    ColorSet& set = colorSets[name];
    for (std::string exchange; words >> exchange;) {
      if (exchange.size() == 15) set[exchange.substr(0, 7)] = exchange.substr(8);
    }
  }
}

void PictureLibrary::ExchangeColors(std::string& svg, const std::string& sets,
                                    const std::string& path) {
  if (colorSets.empty()) ReadColorSets();
  for (const std::string_view name : SplitField(sets, '+')) {
    const auto set = colorSets.find(std::string(name));
    if (set == colorSets.end()) {
      Log::Error(path + ": there is no set of colours named " + std::string(name));
      continue;
    }
    for (size_t at = svg.find('#'); at != svg.npos; at = svg.find('#', at + 1)) {
      const auto color = set->second.find(svg.substr(at, 7));
      if (color != set->second.end()) svg.replace(at, 7, color->second);
    }
  }
}

}  // namespace engine
