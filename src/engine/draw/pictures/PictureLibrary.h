#pragma once
#include <map>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

/// Reads pictures, and keeps the built-in ones with the colours that they were asked for in.
class PictureLibrary : public Referable {
 public:
  PictureLibrary();

  std::shared_ptr<const Picture> Load(const std::string& path, const std::string& colors,
                                      const std::string& words);

  /// Puts what other threads draw of a built-in picture on pages as it comes.
  void Await(const Picture& picture);

  /// Runs `build`, in which drawings that have no pixels yet are ordered from other threads and
  /// have no page. Returns whether there were any: what shows them has to be built once more. So
  /// the pictures of a new screen are drawn side by side.
  bool WithoutWaiting(const auto& build) {
    const std::optional<int> outer = std::exchange(missed, 0);
    build();
    return std::exchange(missed, outer) > 0;
  }
  bool MayWait() const { return !missed; }
  void Miss() { ++*missed; }

  /// The drawing in this size, packed if it was shown not long ago.
  std::shared_ptr<Raster> RasterOf(const Picture& picture, glm::ivec2 size);

  /// Returns null, with one error line, if the bytes are no picture.
  static std::shared_ptr<Picture> Read(std::string name, std::string bytes);
  static std::shared_ptr<const Picture> Blank(Vector2 size);
  static std::shared_ptr<const Picture> Painted(std::shared_ptr<Page> page, Vector2 size);

 private:
  using ColorSet = std::unordered_map<std::string, std::string>;  // from "#rrggbb" to another

  void ReadColorSets();
  void ExchangeColors(std::string& svg, const std::string& sets, const std::string& path);
  static bool ReadSvg(Picture& picture);
  static void ReadComment(Picture& picture);

  /// The pictures by path, colours and words.
  std::map<std::array<std::string, 3>, std::shared_ptr<const Picture>> known;
  std::unordered_map<std::string, ColorSet> colorSets;
  std::vector<const Picture*> awaited;
  struct KeptRaster {
    std::shared_ptr<Raster> raster;
    int64_t lastUse = 0;
  };
  std::map<std::tuple<const Picture*, int, int>, KeptRaster> rasters;  // by picture and size
  int64_t rasterUses = 0;
  std::optional<int> missed;  // empty outside `WithoutWaiting`
};

}  // namespace engine
