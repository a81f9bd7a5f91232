#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/draw/Look.h"
#include "engine/draw/Page.h"
#include "engine/draw/Pixels.h"

namespace engine {

/// A picture that can be drawn, shared by all who show it. Drawings are turned into pixels when
/// they are first shown, as sharp as they are needed.
class Picture {
 public:
  /// A built-in one below `assets/` without ending (SVG, PNG or JPEG). `colors` names sets of
  /// `assets/kit/palettes.txt`, joined by "+". None and one log line when it is missing.
  static std::shared_ptr<const Picture> Load(const std::string& path,
                                             const std::string& colors = "");
  /// Downloaded bytes (PNG or JPEG); none when they are no picture or a huge one.
  static std::shared_ptr<const Picture> FromBytes(std::string_view bytes);
  /// Plain white, to be coloured by the widget.
  static std::shared_ptr<const Picture> Blank(int width, int height);
  /// What a renderer paints, such as a camera's view.
  static std::shared_ptr<const Picture> FromPage(std::shared_ptr<Page> page, Vector2 size);

  Vector2 Size() const { return size; }  // in UI units
  Vector2 Origin() const {
    return origin;
  }  // the upper left corner on the grid of a drawing's author
  struct Borders {
    float left = 0, top = 0, right = 0, bottom = 0;
  };
  const Borders& Nine() const {
    return nine;
  }  // from "nine left top right bottom" in its first comment

  /// Where its pixels lie, for being drawn at `scale` times its size. The place may change from one
  /// call to the next, and stands for as long as the page is kept.
  PagePlace At(float scale = 1, const Look& look = {}) const;

 private:
  friend class PictureLibrary;
  Picture() = default;

  /// The picture in one size and look, for as long as its page is there.
  struct Copy {
    float pixelsPerUnit;
    Look look;
    std::weak_ptr<Page> page;
    Rect uv;
  };
  std::optional<Pixels> Make(float pixelsPerUnit) const;
  PagePlace Add(Pixels pixels, float pixelsPerUnit, const Look& look) const;

  std::string name;   // for log lines
  std::string bytes;  // of its file: SVG, PNG or JPEG
  bool isDrawing = false;
  Vector2 size{0}, origin{0};
  Borders nine;
  std::shared_ptr<Page> painted;  // by a renderer
  mutable std::vector<Copy> copies;
};

}  // namespace engine
