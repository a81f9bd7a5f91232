#pragma once
#include "engine/widgets/Widget.h"
#include "engine/widgets/text/LabelPainter.h"
#include "engine/widgets/text/TextLayout.h"

namespace engine {

enum class TextEffect { None, Shadow, Outline };
template <>
struct EnumNames<TextEffect> {
  static constexpr std::string_view names[] = {"None", "Shadow", "Outline"};
};

/// What a label does with a text that is larger than its own size.
enum class Overflow { Free, Wrap, Shrink, Cut };
template <>
struct EnumNames<Overflow> {
  static constexpr std::string_view names[] = {"Free", "Wrap", "Shrink", "Cut"};
};

/// Words on the screen, with colour marks ("[ffcc00]gold[-]") and links. Its width and height are
/// right in the statement after the text is set.
class Label : public Widget {
 public:
  Label();
  static void DescribeFields(Fields& fields);

  const std::string& Text() const { return text; }
  void SetText(std::string value);
  void SetText(int value) { SetText(std::to_string(value)); }
  void SetText(int64_t value) { SetText(std::to_string(value)); }

  int FontSize() const { return fontSize; }
  void SetFontSize(int value);
  bool IsBold() const { return bold; }
  void SetBold(bool value);
  float Gap() const { return gap; }  // between letters
  void SetGap(float value);
  float Line() const { return lineStep; }  // from line to line; 0 = as the font has it
  void SetLine(float value);
  bool IsVertical() const { return vertical; }  // one letter a line
  void SetVertical(bool value);
  bool IsPlain() const { return plain; }  // marks are text, too
  void SetPlain(bool value);
  Overflow GetOverflow() const { return overflow; }
  void SetOverflow(Overflow value);
  int MaxLines() const { return maxLines; }  // 0 = any number
  void SetMaxLines(int value);
  TextEffect Effect() const { return effect; }
  Color EffectColor() const { return effectColor; }
  float EffectSize() const { return effectSize; }
  void SetEffect(TextEffect value, Color with, float size = 2);

  /// A colour of the palette also tells the label its ground: dark words lie on paper.
  void SetColor(const Color& value) override;
  /// Returns what is drawn for the label's own colour or that of a mark: the palette's colour of
  /// the same meaning.
  Color ShownColor(const Color& raw) const;
  /// Returns true if colours are drawn as they are given. Skins write `ownColors="1"`.
  bool HasOwnColors() const { return ownColors; }
  void SetOwnColors(bool value);

  /// Colours from top to bottom, multiplied with the widget's own; empty = one colour.
  const std::optional<Gradient>& GetGradient() const { return gradient; }
  void SetGradient(std::optional<Gradient> value);

  void SetSize(int width, int height) override;

  /// The address of "[url=x]words[/url]" under a point in the label's space.
  std::optional<std::string> LinkAt(Vector2 local) const;

  /// Returns where a letter begins, or the text ends: the middle of its left side, in the label's
  /// space.
  Vector2 PlaceOf(size_t letter) const;

  /// The box around the lines that are shown, in the label's space.
  Rect WordsRect() const;
  /// Returns whether a part of the text is left out for lack of room.
  bool IsCut() const { return layout.isCut; }
  /// The font size after shrinking.
  int ShownSize() const { return shownSize; }
  const TextLayout& Layout() const { return layout; }

  /// The size that a text would have, without setting it.
  Vector2 Measure(const std::string& text) const;

 protected:
  void Build(DrawList& out) override;

 private:
  template <class V>
  void Set(V& field, V value);
  void LayOut();
  void AddWords(DrawList& out) const;
  TextStyle Style(int size) const;
  /// Returns where a line begins, at its top.
  Vector2 LineStart(size_t line) const;

  std::string text;
  int fontSize = 20, maxLines = 0;
  bool bold = false, vertical = false, plain = false;
  bool onPaper = false, ownColors = false;
  float gap = 0, lineStep = 0, effectSize = 2;
  Overflow overflow = Overflow::Free;
  TextEffect effect = TextEffect::None;
  Color effectColor{0, 0, 0, 1};
  std::optional<Gradient> gradient;

  TextLayout layout;
  glm::ivec2 room{100, 100};  // the size that was set; of a free text only the last result
  int shownSize = 20;         // smaller than the font size when the text was shrunk
};

}  // namespace engine
