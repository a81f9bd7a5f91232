#pragma once
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Pixels.h"

namespace engine {

/// A drawing in one size on its way to become pixels. It is cut into bands, which threads draw side
/// by side. Once drawn it stays packed, and the next time the bands are only unpacked.
class Raster {
 public:
  /// `view` is the drawing's view box, which comes to fill the pixels.
  Raster(std::string svg, const Rect& view, glm::ivec2 size);

  /// Makes room for the pixels, which other threads may then draw. Returns false if it had begun.
  bool Begin();
  /// Draws a band that nobody has begun. Returns false if no such band is left. For any thread.
  bool DrawBand();
  bool IsDone() const { return bandsLeft == 0; }
  /// Draws what nobody has begun, waits for the rest and gives the pixels away. Returns nothing if
  /// the drawing is broken. Whoever asks again gets them again.
  std::optional<Pixels> Take();

  /// The memory that it takes between two times.
  size_t BytesKept() const { return bytesKept; }
  int BandCount() const { return (size.y + bandHeight - 1) / bandHeight; }

 private:
  std::optional<Pixels> DrawRows(int top, int height) const;

  const std::string svg;
  const Rect view;
  const glm::ivec2 size;
  const int bandHeight;
  std::vector<std::string> packedBands;
  std::atomic<size_t> bytesKept;
  std::atomic<int> nextBand = 0, bandsLeft = 0;
  std::atomic<bool> hasFailed = false;
  Pixels pixels;  // between `Begin` and `Take`
};

/// The threads that draw rasters. The latest order comes first, so that what a frame waits for
/// passes what is being prepared for later.
class Rasterisers {
 public:
  Rasterisers();

  /// A raster that its owner lets go of is not drawn any further.
  void Order(const std::shared_ptr<Raster>& raster);

 private:
  void Work(const std::stop_token& stop);

  std::mutex lock;
  std::condition_variable_any ordered;
  std::vector<std::weak_ptr<Raster>> bands;  // a raster stands here once for each of its bands
  std::vector<std::jthread> threads;         // end first
};

}  // namespace engine
