/*
 * Turns the lines of a laid-out label into quads of four corners each, reckoned in window pixels
 * and divided back into units when stored. A Begin method sets the state of a pass (colour, shift,
 * outline, gradient), and AddLine reads it for each line it is given. The pass of the words has to
 * come last: BeginWords clears the shift and the outline, while the other two leave marks and
 * gradient as they find them.
 */
#include "engine/widgets/text/LabelPainter.h"

#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"

namespace engine {
namespace {

/// The colours of a gradient run over the middle of a line, where the letters are.
constexpr float gradientStart = 0.2f, gradientLength = 0.6f;

Color Mixed(const Color& a, const Color& b, float t) {
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t,
          a.a + (b.a - a.a) * t};
}

}  // namespace

LabelPainter::LabelPainter(DrawList& out, const Style& style)
    : out(out),
      font(Service<Letters>()),
      pixelsPerUnit(Service<Window>().PixelsPerUnit()),
      style(style) {
  // A size that rounds to nothing becomes one pixel: 1 unit at 0.3 pixels per unit would be 0.
  letters = {.size = std::max(int(std::lround(float(style.size) * pixelsPerUnit)), 1),
             .bold = style.bold};
}

void LabelPainter::BeginShadow(const Color& with, Vector2 way) {
  color = with;
  // Rounded, so that the shadow stays on whole pixels: 2 units at 1.2 pixels each are 2.4, drawn
  // as 2.
  shift = glm::round(way * pixelsPerUnit);
}

void LabelPainter::BeginOutline(const Color& with, float width) {
  color = with;
  letters.outline = std::max(int(std::lround(width * pixelsPerUnit)), 1);
}

void LabelPainter::BeginWords(const Color& with, const std::optional<Gradient>& colors,
                              MarkColor marks) {
  color = with;
  gradient = colors;
  markColor = std::move(marks);
  shift = {};
  letters.outline = 0;
}

void LabelPainter::AddLine(const TextLayout& layout, size_t line, Vector2 start) {
  // A vertical line leaves room above and below its letter.
  const float above = (layout.lineHeight - float(font.LineHeight(style.size))) / 2;
  lineTop = std::round((start.y - above) * pixelsPerUnit) + shift.y;
  // The base line of the letters. y grows upwards, so what lies lower is subtracted.
  const float foot = lineTop - std::round(float(font.Ascent(style.size)) * pixelsPerUnit);
  const Color own = color;
  for (size_t i = layout.lines[line].first; i < layout.lines[line].end; ++i) {
    const TextLayout::Letter& letter = layout.letters[i];
    // A mark changes the colour but keeps the label's alpha, so marked words fade with the rest.
    // AddQuad reads the member, which is therefore put back after each letter.
    if (markColor && letter.color) color = markColor(*letter.color).WithAlpha(own.a);
    const float x = std::round((start.x + letter.x) * pixelsPerUnit) + shift.x;
    const Letters::Letter found = font.Find(letter.character, letters);
    if (found.high.x > found.low.x) {
      AddQuad(Vector2(x, foot) + found.low, Vector2(x, foot) + found.high, found.uvLow,
              found.uvHigh);
    }
    if (letter.underlined) {
      // Running on to where the next letter starts closes the gap between two underlined letters.
      const bool goesOn = i + 1 < layout.lines[line].end && layout.letters[i + 1].underlined;
      const float end = goesOn ? layout.letters[i + 1].x : letter.x + letter.width;
      // For letters of 40 pixels, 40 / 16 = 2.5 gives 3: the line lies from 3 to 6 pixels below
      // the base line.
      const float thick = std::max(std::round(float(letters.size) / 16), 1.0f),
                  edge = float(letters.outline);
      const Vector2 low{x - edge, foot - 2 * thick - edge};
      const Vector2 high{std::round((start.x + end) * pixelsPerUnit) + shift.x + edge,
                         foot - thick + edge};
      AddQuad(low, high, out.page->white, out.page->white);
    }
    color = own;
  }
}

void LabelPainter::AddQuad(Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh) {
  const auto add = [&](Vector2 at, Vector2 uv) {
    Color shown = color;
    if (gradient) {
      // 0 at the top of the line, 1 a line height below. In a line of 20 pixels, the top colour
      // holds down to 4, both are mixed in halves at 10, and the bottom colour holds from 16 on.
      const float way = (lineTop - at.y) / (float(font.LineHeight(style.size)) * pixelsPerUnit);
      shown = color * Mixed(gradient->top, gradient->bottom,
                            std::clamp((way - gradientStart) / gradientLength, 0.0f, 1.0f));
    }
    out.corners.push_back(DrawList::MakeCorner(at / pixelsPerUnit, uv, shown));
  };
  add(low, uvLow);
  add({low.x, high.y}, {uvLow.x, uvHigh.y});
  add(high, uvHigh);
  add({high.x, low.y}, {uvHigh.x, uvLow.y});
}

}  // namespace engine
