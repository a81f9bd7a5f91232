/*
 * Lays out a text, fits the widget and the text to each other, and draws the letters. Setters that
 * affect the layout go through `Set`, which runs `LayOut` at once; colours, effects and gradients
 * leave the layout alone. The kept `layout` then serves drawing, link hits and letter places,
 * which all take their origin from `LineStart`. `Build` fills the draw list, and fills it again if
 * the page of letters turned meanwhile.
 */
#include "engine/widgets/text/Label.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Palette.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/text/LabelPainter.h"

namespace engine {

Label::Label() { Resize(0, Letters::LineHeight(fontSize)); }

void Label::DescribeFields(Fields& fields) {
  Widget::DescribeFields(fields);
  fields.Add("font", &Label::FontSize, &Label::SetFontSize)
      .Add("bold", &Label::IsBold, &Label::SetBold)
      .Add("gap", &Label::Gap, &Label::SetGap)
      .Add("line", &Label::Line, &Label::SetLine)
      .Add("onPaper", &Label::onPaper)
      .Add("ownColors", &Label::ownColors)
      .Add("vertical", &Label::IsVertical, &Label::SetVertical)
      .Add("overflow", &Label::GetOverflow, &Label::SetOverflow)
      .Add("maxLines", &Label::MaxLines, &Label::SetMaxLines)
      .Add("effect", &Label::effect)
      .Add("effectColor", &Label::effectColor)
      .Add("effectSize", &Label::effectSize)
      .Add("gradient", &Label::gradient)
      .Add("text", &Label::Text, static_cast<void (Label::*)(std::string)>(&Label::SetText));
}

bool ReadField(std::string_view text, const FieldPlace& place, std::optional<Gradient>& value) {
  value.reset();
  // An empty field is valid and means no gradient; otherwise exactly two colours are needed, the
  // top one first.
  if (text.empty()) return true;
  const auto parts = SplitField(text, ',');
  value.emplace();
  return parts.size() == 2 && ReadField(parts[0], place, value->top) &&
         ReadField(parts[1], place, value->bottom);
}

template <class V>
void Label::Set(V& field, V value) {
  if (field == value && !layout.lines.empty()) return;  // an empty text has a height too
  field = std::move(value);
  LayOut();
}

void Label::SetText(std::string value) { Set(text, std::move(value)); }
void Label::SetFontSize(int value) { Set(fontSize, std::clamp(value, 1, 400)); }
void Label::SetBold(bool value) { Set(bold, value); }
void Label::SetGap(float value) { Set(gap, value); }
void Label::SetLine(float value) { Set(lineStep, value); }
void Label::SetVertical(bool value) { Set(vertical, value); }
void Label::SetPlain(bool value) { Set(plain, value); }
void Label::SetOverflow(Overflow value) { Set(overflow, value); }
void Label::SetMaxLines(int value) { Set(maxLines, value); }

void Label::SetEffect(TextEffect value, Color with, float size) {
  effect = value;
  effectColor = with;
  effectSize = size;
  Changed();
}

void Label::SetColor(const Color& value) {
  // A colour outside the palette leaves the ground as it was.
  if (Service<Palette>().Has(value)) onPaper = Palette::GroundFor(value) == Ground::Paper;
  Widget::SetColor(value);
}

Color Label::ShownColor(const Color& raw) const {
  return ownColors ? raw : Service<Palette>().Map(raw, onPaper ? Ground::Paper : Ground::Dark);
}

void Label::SetOwnColors(bool value) {
  ownColors = value;
  Changed();
}

void Label::SetGradient(std::optional<Gradient> value) {
  if (gradient == value) return;
  gradient = value;
  Changed();
}

void Label::SetSize(int width, int height) {
  room = {std::max(width, 1), std::max(height, 1)};
  // A free label keeps this size only until its next layout, which fits it to the words again.
  if (overflow == Overflow::Free) return Resize(room.x, room.y);
  LayOut();
}

// --- Its size

TextStyle Label::Style(int size) const {
  return {.fontSize = size,
          .gap = gap,
          .vertical = vertical,
          .maxLines = maxLines,
          .width = overflow == Overflow::Free ? 0 : float(room.x),
          .plain = plain,
          .line = lineStep};
}

void Label::LayOut() {
  // Starts from the wanted size each time, so a shrunk text grows again when it gets more room.
  shownSize = fontSize;
  layout = TextLayout(text, Style(fontSize));
  const auto height = [&] { return int(std::ceil(layout.Height())); };
  switch (overflow) {
    case Overflow::Free:
      // The small amount taken off keeps rounding errors from costing a unit: 120.0004 gives 120,
      // not 121.
      Resize(int(std::ceil(layout.width - 0.001f)), height());
      break;
    case Overflow::Wrap:
      Resize(room.x, height());
      break;
    case Overflow::Shrink:
      // Each step lays the whole text out anew, one size smaller; at size 1 it stops, even if the
      // text still does not fit.
      while (shownSize > 1 && (height() > room.y || layout.width > float(room.x) || layout.isCut)) {
        layout = TextLayout(text, Style(--shownSize));
      }
      Resize(room.x, room.y);
      break;
    case Overflow::Cut: {
      // Whole lines only, but at least one: room for 50 at a line height of 20 shows 2, and room
      // for 10 still shows 1.
      const size_t fitting = size_t(std::max(float(room.y) / layout.lineHeight, 1.0f));
      if (layout.lines.size() > fitting) {
        layout.lines.resize(fitting);
        layout.isCut = true;
      }
      Resize(room.x, room.y);
      break;
    }
  }
  Changed();
}

Vector2 Label::Measure(const std::string& other) const {
  const TextLayout measured(other, Style(fontSize));
  return {std::ceil(measured.width - 0.001f), std::ceil(measured.Height())};
}

// --- Its letters

Vector2 Label::LineStart(size_t line) const {
  const Rect rect = LocalRect();
  // The pivot numbers a grid of three by three, row by row from the top left. In the middle column
  // a line of 60 in a width of 100 starts 20 in; in the last row, words 30 high in 50 start 20
  // down.
  const int column = vertical ? 1 : int(GetPivot()) % 3, row = int(GetPivot()) / 3;
  return {rect.x + (rect.width - layout.lines[line].width) * float(column) / 2,
          rect.y + rect.height - (rect.height - layout.Height()) * float(row) / 2 -
              layout.lineHeight * float(line)};
}

Rect Label::WordsRect() const {
  if (layout.lines.empty()) return {};
  // Lines are aligned alike, so the widest one also reaches furthest left.
  const auto widest = std::ranges::max_element(layout.lines, {}, &TextLayout::Line::width);
  return {LineStart(size_t(widest - layout.lines.begin())).x, LineStart(0).y - layout.Height(),
          widest->width, layout.Height()};
}

std::optional<std::string> Label::LinkAt(Vector2 local) const {
  for (size_t i = 0; i < layout.lines.size(); ++i) {
    const Vector2 start = LineStart(i);
    if (local.y > start.y || local.y < start.y - layout.lineHeight) continue;
    for (size_t k = layout.lines[i].first; k < layout.lines[i].end; ++k) {
      const TextLayout::Letter& letter = layout.letters[k];
      const float x = start.x + letter.x;
      // The gap behind a letter belongs to it, so a link has no holes between its letters.
      if (letter.link >= 0 && local.x >= x && local.x <= x + letter.width + gap)
        return layout.links[size_t(letter.link)];
    }
  }
  return {};
}

Vector2 Label::PlaceOf(size_t letter) const {
  // Goes back from the last line to the one that holds the letter; an index behind a line's
  // letters gets the right edge of its last one.
  size_t line = layout.lines.size() - 1;
  while (line > 0 && layout.lines[line].first > letter) --line;
  const size_t end = layout.lines[line].end;
  float x = 0;
  if (letter < end) {
    x = layout.letters[letter].x;
  } else if (end > layout.lines[line].first) {
    x = layout.letters[end - 1].x + layout.letters[end - 1].width;
  }
  return LineStart(line) + Vector2(x, -layout.lineHeight / 2);
}

void Label::Build(DrawList& out) {
  auto& font = Service<Letters>();
  // Letters that no page had room for may turn it; then all of them have to move.
  for (int attempt = 0; attempt < 2 && out.page != font.CurrentPage(); ++attempt) {
    // Noted before the words are added, so a page turned by them no longer equals it and brings a
    // second round; there is no third.
    out.page = font.CurrentPage();
    out.corners.clear();
    AddWords(out);
  }
  out.source = &font;
  out.onWholePixels = true;
}

void Label::AddWords(DrawList& out) const {
  LabelPainter painter(out, {.size = shownSize, .bold = bold, .vertical = vertical});
  const auto addLines = [&] {
    for (size_t i = 0; i < layout.lines.size(); ++i) painter.AddLine(layout, i, LineStart(i));
  };
  Color around = effectColor;
  // Shadow and outline fade with the label: an alpha of 0.8 on a label at 0.5 becomes 0.4.
  around.a *= GetColor().a;
  if (effect == TextEffect::Shadow) {
    painter.BeginShadow(around, {effectSize, -effectSize});
    addLines();
  } else if (effect == TextEffect::Outline) {
    painter.BeginOutline(around, effectSize);
    addLines();
  }
  // Under a gradient the colour only tints it.
  painter.BeginWords(gradient ? GetColor() : ShownColor(GetColor()), gradient,
                     [this](const Color& mark) { return ShownColor(mark); });
  addLines();
}

}  // namespace engine
