#include "engine/draw/pictures/Raster.h"

#include <sstream>

namespace engine {
namespace {

/// Each band reads and flattens the whole drawing, so smaller ones would not pay.
constexpr int kPixelsOfABand = 48 * 1024;
constexpr unsigned kMostRasterisers = 7;

}  // namespace

Raster::Raster(std::string svg, const Rect& view, glm::ivec2 wanted)
    : svg(std::move(svg)),
      view(view),
      size(glm::clamp(wanted, 1, Pixels::kLargestSide)),
      bandHeight(kPixelsOfABand / size.x),
      bandsLeft(BandCount()),
      pixels(Pixels::Room(size.x, size.y)) {}

bool Raster::DrawBand() {
  const int band = nextBand++;
  if (band >= BandCount()) return false;
  const int top = band * bandHeight, height = std::min(bandHeight, size.y - top);
  const std::optional<Pixels> rows = DrawRows(top, height);
  if (rows && rows->width == size.x && rows->height == height) {
    std::ranges::copy(rows->rgba, pixels.rgba.begin() + top * size.x);
  } else {
    hasFailed = true;
  }
  bandsLeft.count_down();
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
  while (DrawBand()) continue;
  bandsLeft.wait();
  if (hasFailed) return {};
  return std::move(pixels);
}

// --- The threads

Rasterisers::Rasterisers() {
  const unsigned besideMain = std::max(std::thread::hardware_concurrency(), 2u) - 1;
  while (threads.size() < std::min(besideMain, kMostRasterisers)) {
    threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
  }
}

void Rasterisers::Order(const std::shared_ptr<Raster>& raster) {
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
