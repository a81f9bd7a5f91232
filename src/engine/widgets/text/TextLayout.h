#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vectors.h"

namespace engine {

/// How a text is set: all that its size depends on.
struct TextStyle {
  int fontSize = 20;
  float gap = 0;          // between letters
  bool vertical = false;  // one letter a line
  int maxLines = 0;       // the rest is left out; 0 = any number
  float width = 0;        // lines are broken here; 0 = at "\n" alone
  bool plain = false;     // marks are text, too
  float line = 0;         // from line to line; 0 = as the font has it
};

/// A text with its marks taken in: each letter with its place, colour and link.
///   [rrggbb]words[-]     a colour, and back to the one before
///   [u]words[/u]         underlined
///   [url=x]words[/url]   a link
/// Marks may be unclosed, nested or one too many. Other brackets are text.
struct TextLayout {
  struct Letter {
    char32_t character = 0;
    float x = 0, width = 0;      // from the start of its line
    std::optional<Color> color;  // empty = the label's own
    bool underlined = false;
    int link = -1;  // index into `links`
  };
  struct Line {
    size_t first = 0, end = 0;  // of its letters
    float width = 0;
  };
  std::vector<Letter> letters;
  std::vector<Line> lines;  // one at least
  std::vector<std::string> links;
  float lineHeight = 0;
  float width = 0;
  bool isCut = false;  // there were more lines than wanted

  float Height() const { return lineHeight * float(lines.size()); }

  TextLayout() = default;
  TextLayout(std::string_view text, const TextStyle& style);

 private:
  void ReadMarks(std::string_view text, bool plain);
  void BreakLines(const TextStyle& style);
  void EndLine(size_t end, const TextStyle& style);
};

}  // namespace engine
