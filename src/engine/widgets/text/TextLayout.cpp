/*
 * Turns a text with marks into letters with places, grouped into lines. The constructor fixes the
 * order: ReadMarks makes the letters, then their widths are asked of the font, and BreakLines
 * needs those widths to fill the lines. EndLine gives the letters of a finished line their x.
 */
#include "engine/widgets/text/TextLayout.h"

#include "engine/draw/Letters.h"
#include "engine/objects/Engine.h"
#include "engine/text/Utf8.h"

namespace engine {
namespace {

constexpr char32_t firstWide = 0x2e80;  // from here on a text breaks after any letter
constexpr float verticalSpace = 2;
// Bounds the search for a closing bracket, so that a long text full of "[" isn't scanned to its
// end for each of them. A longer mark is read as text.
constexpr size_t longestMark = 1024;

bool IsBlank(char32_t character) { return character == ' ' || character == '\t'; }

/// Returns whether a line may end between two letters.
bool MayBreak(char32_t before, char32_t after) {
  // Closing signs stay with the word before them, opening signs with the word after. These rules
  // come before the one that lets wide letters break anywhere.
  constexpr std::u32string_view neverFirst = U"，。、；：！？）」』》…", neverLast = U"（「『《";
  if (neverFirst.find(after) != neverFirst.npos) return false;
  if (neverLast.find(before) != neverLast.npos) return false;
  return IsBlank(before) || before == '-' || before >= firstWide || after >= firstWide;
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style) {
  ReadMarks(text, style.plain);
  auto& font = Engine::Get().Service<Letters>();
  for (Letter& letter : letters) {
    letter.width = letter.character == '\n' ? 0 : font.Advance(letter.character, style.fontSize);
  }
  lineHeight = style.line > 0 ? style.line : float(font.LineHeight(style.fontSize));
  // Vertical text ignores `style.line`: a font size of 20 with no gap gives 20 + 2 = 22.
  if (style.vertical) lineHeight = float(style.fontSize) + verticalSpace + style.gap;
  BreakLines(style);
  for (const Line& line : lines) width = std::max(width, line.width);
}

void TextLayout::ReadMarks(std::string_view text, bool plain) {
  // A stack, so that "[-]" returns to the colour before, and one too many does nothing. Links
  // don't nest: "[/url]" ends whichever is open.
  std::vector<Color> colors;
  int underlined = 0, link = -1;
  letters.reserve(text.size());
  while (!text.empty()) {
    const size_t end =
        text.front() == '[' && !plain ? text.substr(0, longestMark).find(']') : text.npos;
    const std::string_view mark = end == text.npos ? "" : text.substr(1, end - 1);
    bool isMark = true;
    if (mark == "-") {
      if (!colors.empty()) colors.pop_back();
    } else if (mark == "u") {
      ++underlined;
    } else if (mark == "/u") {
      underlined = std::max(underlined - 1, 0);
    } else if (mark.starts_with("url=")) {
      link = int(links.size());
      links.emplace_back(mark.substr(4));
    } else if (mark == "/url") {
      link = -1;
    } else if (const auto color = mark.size() == 6 ? Color::Parse(mark) : std::nullopt) {
      colors.push_back(*color);
    } else {
      isMark = false;
    }
    if (isMark) {
      text.remove_prefix(end + 1);
      continue;
    }
    Letter letter;
    // Of a bracket that begins no mark, just the "[" is taken as a letter, and reading goes on
    // right behind it. In "[x[u]y" the "[u]" still counts.
    letter.character = TakeCharacter(text);
    if (letter.character == '\r') continue;
    if (!colors.empty()) letter.color = colors.back();
    letter.underlined = underlined > 0;
    letter.link = link;
    letters.push_back(letter);
  }
}

void TextLayout::BreakLines(const TextStyle& style) {
  lines.emplace_back();
  float x = 0;
  size_t breakAt = 0;  // where the running line may end at the latest
  for (size_t i = 0; i < letters.size(); ++i) {
    const size_t first = lines.back().first;
    const char32_t character = letters[i].character;
    if (character == '\n') {
      EndLine(i, style);
      // The "\n" itself belongs to no line.
      lines.back().first = i + 1;
      x = 0;
      continue;
    }
    if (i > first && MayBreak(letters[i - 1].character, character)) breakAt = i;
    // The small allowance keeps rounding from breaking a line that fits exactly. A blank never
    // starts a new line for lack of room; it may hang over the edge.
    const bool isFull = style.width > 0 && x + letters[i].width > style.width + 0.01f;
    if (i > first && (style.vertical || (isFull && !IsBlank(character)))) {
      // A word that is longer than a line is broken anywhere.
      const size_t next = !style.vertical && breakAt > first ? breakAt : i;
      EndLine(next, style);
      x = 0;
      for (size_t k = next; k < i; ++k) x += letters[k].width + style.gap;
    }
    x += letters[i].width + style.gap;
  }
  EndLine(letters.size(), style);
  // EndLine has opened one line too many. An empty text still keeps one empty line.
  lines.pop_back();
  isCut = style.maxLines > 0 && int(lines.size()) > style.maxLines;
  if (isCut) lines.resize(size_t(style.maxLines));
}

/// Places the letters of the running line and begins the next one.
void TextLayout::EndLine(size_t end, const TextStyle& style) {
  Line& line = lines.back();
  line.end = end;
  float x = 0;
  for (size_t i = line.first; i < end; ++i) {
    letters[i].x = x;
    x += letters[i].width;
    // Blanks at the end of a line don't widen it, except in the last line of the text: "abc " is
    // 30 wide when more follows, 40 at the end. The gap after the last letter is not counted.
    if (end == letters.size() || !IsBlank(letters[i].character)) line.width = x;
    x += style.gap;
  }
  // Has to come last: growing the vector can invalidate `line`.
  lines.emplace_back().first = end;
}

}  // namespace engine
