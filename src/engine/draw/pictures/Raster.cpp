#include "engine/draw/pictures/Raster.h"

#include <lz4.h>

#include <sstream>

namespace engine {
namespace {

/// Each band reads and flattens the whole drawing, so smaller ones would not pay.
constexpr int kPixelsOfABand = 48 * 1024;
constexpr unsigned kMostRasterisers = 7;

/// Flat colours shrink to a tenth, and are back thirty times as fast as they were drawn.
std::string Pack(std::span<const uint32_t> pixels) {
  const int size = int(pixels.size_bytes());
  std::string room(size_t(LZ4_compressBound(size)), '\0');
  const int packed = LZ4_compress_default(reinterpret_cast<const char*>(pixels.data()), room.data(),
                                          size, int(room.size()));
  return room.substr(0, size_t(packed));
}

void Unpack(const std::string& packed, std::span<uint32_t> pixels) {
  LZ4_decompress_safe(packed.data(), reinterpret_cast<char*>(pixels.data()), int(packed.size()),
                      int(pixels.size_bytes()));
}

}  // namespace

Raster::Raster(std::string svg, const Rect& view, glm::ivec2 wanted)
    : svg(std::move(svg)),
      view(view),
      size(glm::clamp(wanted, 1, Pixels::kLargestSide)),
      bandHeight(kPixelsOfABand / size.x),
      packedBands(size_t(BandCount())),
      bytesKept(this->svg.size()) {}

bool Raster::Begin() {
  if (!pixels.rgba.empty()) return false;
  pixels = Pixels::Room(size.x, size.y);
  hasFailed = false;
  bandsLeft = BandCount();
  nextBand = 0;  // last, since threads with an old order may draw from here on
  return true;
}

bool Raster::DrawBand() {
  const int band = nextBand++;
  if (band >= BandCount()) return false;
  const int top = band * bandHeight, height = std::min(bandHeight, size.y - top);
  const std::span rows(&pixels.rgba[size_t(top * size.x)], size_t(height * size.x));
  std::string& packed = packedBands[size_t(band)];
  if (!packed.empty()) {
    Unpack(packed, rows);
  } else if (const auto drawn = DrawRows(top, height); drawn && drawn->rgba.size() == rows.size()) {
    std::ranges::copy(drawn->rgba, rows.begin());
    packed = Pack(rows);
    bytesKept += packed.size();
  } else {
    hasFailed = true;
  }
  if (--bandsLeft == 0) bandsLeft.notify_all();
  return true;
}

std::optional<Pixels> Raster::DrawRows(int top, int height) const {
  // The library draws what the root element states. Of two attributes with one name it takes the
  // later.
  const size_t rootEnd = svg.find('>', svg.find("<svg"));
  if (rootEnd == svg.npos) return {};
  const double row = double(view.height) / size.y;
  std::ostringstream root;
  root.imbue(std::locale::classic());
  root << std::fixed << R"( preserveAspectRatio="none" width=")" << size.x << R"(" height=")"
       << height << R"(" viewBox=")" << view.x << ' ' << view.y + top * row << ' ' << view.width
       << ' ' << height * row << '"';
  return Pixels::Draw(std::string(svg).insert(rootEnd, root.str()), size.x, height);
}

std::optional<Pixels> Raster::Take() {
  Begin();
  while (DrawBand()) continue;
  for (int left = bandsLeft; left > 0; left = bandsLeft) bandsLeft.wait(left);
  Pixels done = std::exchange(pixels, {});
  if (hasFailed) return {};
  return done;
}

// --- The threads

Rasterisers::Rasterisers() {
  const unsigned besideMain = std::max(std::thread::hardware_concurrency(), 2u) - 1;
  while (threads.size() < std::min(besideMain, kMostRasterisers)) {
    threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
  }
}

void Rasterisers::Order(const std::shared_ptr<Raster>& raster) {
  if (!raster->Begin()) return;
  {
    const std::lock_guard held(lock);
    bands.insert(bands.end(), size_t(raster->BandCount()), raster);
  }
  raster->BandCount() == 1 ? ordered.notify_one() : ordered.notify_all();
}

void Rasterisers::Work(const std::stop_token& stop) {
  std::unique_lock held(lock);
  while (ordered.wait(held, stop, [this] { return !bands.empty(); }) && !stop.stop_requested()) {
    const std::weak_ptr<Raster> next = std::move(bands.back());
    bands.pop_back();
    held.unlock();
    if (const auto raster = next.lock()) raster->DrawBand();
    held.lock();
  }
}

}  // namespace engine
