#pragma once
#include <optional>

#include "engine/base/Color.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Letters.h"
#include "engine/widgets/text/TextLayout.h"

namespace engine {

/// Colours from the top to the bottom of a line of words.
struct Gradient {
  Color top, bottom;
  friend bool operator==(const Gradient&, const Gradient&) = default;
};

/// Adds the letters of a label to its quads: first their shadow or edge, then the words themselves.
/// Each letter lies on whole pixels of the window.
class LabelPainter {
 public:
  /// Returns the colour to draw for that of a mark.
  using MarkColor = std::function<Color(const Color&)>;

  struct Style {
    int size = 20;
    bool bold = false, vertical = false;
  };
  LabelPainter(DrawList& out, const Style& style);

  void BeginShadow(const Color& color, Vector2 way);
  void BeginOutline(const Color& color, float width);
  void BeginWords(const Color& color, const std::optional<Gradient>& gradient, MarkColor marks);

  /// `start` is the upper left corner of the line.
  void AddLine(const TextLayout& layout, size_t line, Vector2 start);

 private:
  void AddQuad(Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh);

  DrawList& out;
  Letters& font;
  const float pixelsPerUnit;
  const Style style;
  Letters::Style letters;
  Color color;
  std::optional<Gradient> gradient;
  MarkColor markColor;  // empty for shadows and outlines
  Vector2 shift{0};
  float lineTop = 0;  // of the line that is being added, in pixels
};

}  // namespace engine
