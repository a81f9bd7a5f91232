#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Look.h"
#include "engine/draw/pictures/Page.h"
#include "engine/draw/pictures/Pixels.h"

namespace engine {

class Raster;

/// A picture that can be drawn, shared by all who show it. Drawings are turned into pixels when
/// they are first shown, as sharp as they are needed.
class Picture {
 public:
  /// Loads a built-in picture below `assets/` without ending (SVG, PNG or JPEG). `colors` names
  /// sets of `assets/kit/palettes.txt`, joined by "+". Balls, lanterns and seals bear `words`,
  /// mostly one large letter, which makes a new skill or event out of an old drawing. Returns null,
  /// with one log line, if the file is missing.
  static std::shared_ptr<const Picture> Load(const std::string& path,
                                             const std::string& colors = "",
                                             const std::string& words = "");
  /// Reads downloaded bytes (PNG or JPEG). Returns null if they are no picture, or a huge one.
  static std::shared_ptr<const Picture> FromBytes(std::string_view bytes);
  /// Plain white, to be coloured by the widget.
  static std::shared_ptr<const Picture> Blank(int width, int height);
  /// What a renderer paints, such as a camera's view.
  static std::shared_ptr<const Picture> FromPage(std::shared_ptr<Page> page, Vector2 size);

  Vector2 Size() const { return size; }  // in UI units
  /// The upper left corner on the grid of the drawing's author, where parts fit together.
  Vector2 Origin() const { return origin; }
  struct Borders {
    float left = 0, top = 0, right = 0, bottom = 0;
  };
  /// Returns what the first comment of a drawing says as "nine left top right bottom".
  const Borders& Nine() const { return nine; }

  /// Returns it in its own size, for saving; empty for what a renderer paints.
  std::string ToPng(const Look& look = {}) const;

  /// Returns where its pixels lie, for being drawn at `scale` times its size. The place may change
  /// from one call to the next, and stands for as long as the page is kept.
  PagePlace At(float scale = 1, const Look& look = {}) const;
  /// The same for what grows and shrinks in the scene. In a window that is shown, a size that is
  /// missing is drawn on other threads, and another size stands in for it meanwhile.
  PagePlace InMotion(float scale, const Look& look) const;
  /// Has that size made for later, on other threads.
  void Prepare(float scale, const Look& look) const;
  /// The same as `At` for a widget that stretches it. Each axis gets the pixels that it needs, and
  /// stretching never takes it beyond the size of the window.
  PagePlace StretchedBy(Vector2 scale, const Look& look = {}) const;

 private:
  friend class PictureLibrary;
  Picture() = default;

  /// The picture in one size and look, for as long as its page is there.
  struct Copy {
    Vector2 pixelsPerUnit;
    Look look;
    std::weak_ptr<Page> page;
    Rect uv;
    std::shared_ptr<Raster> coming;  // of a drawing, until it is on a page

    bool IsBeingDrawn() const;
  };
  /// What that comment says as "words x y size #colour #shadow", counted from the upper left
  /// corner.
  struct WordsPlace {
    Vector2 at{0};
    float size = 0;
    Color color;
    std::optional<Color> shadow;
  };
  PagePlace Place(Vector2 scale, const Look& look) const;
  /// Finds the copy to show at this scale, or orders one.
  Copy& CopyFor(Vector2 scale, const Look& look) const;
  /// Waits for the pixels if they are still to come, and puts them on a page.
  PagePlace Finish(Copy& copy) const;
  /// Finishes the copies that have been drawn. Returns false when none is left to come.
  bool FinishDrawn() const;
  std::shared_ptr<Raster> RasterFor(Vector2 pixelsPerUnit) const;
  void WriteWords(Pixels& pixels, Vector2 pixelsPerUnit) const;

  std::string name;   // for log lines
  std::string bytes;  // of its file: SVG, PNG or JPEG
  bool isDrawing = false;
  bool hasLines = false;  // lines keep their width only when both axes have one scale
  Vector2 size{0}, origin{0};
  Borders nine;
  WordsPlace wordsPlace;
  std::string words;
  std::shared_ptr<Page> painted;  // by a renderer
  mutable std::vector<Copy> copies;
  mutable int copiesFor = 0;  // the edition of their pages
  /// What the first comment says as "pixels width height": a soft drawing needs no more at any
  /// size.
  Vector2 fixedPixels{0};
};

}  // namespace engine
