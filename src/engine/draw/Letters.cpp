/*
 * Measures the letters of one font and draws them onto shared pages. Find looks for a letter's
 * place on the current page; failing that, Draw renders it and cuts it to its ink, and Place puts
 * the result on a page. Two stores serve this: `letters` holds places and is emptied when the page
 * changes, while `drawn` holds the cut letters and outlasts the page, until the pages' edition
 * changes. The font has one size and style at a time, so Use goes before each measuring or
 * drawing.
 */
#include "engine/draw/Letters.h"

#include <SDL_ttf.h>

#include "engine/base/Log.h"
#include "engine/draw/pictures/Pages.h"
#include "engine/draw/pictures/Pixels.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

constexpr int measuredSize = 1000;  // large enough for whole pixels to be exact
constexpr float lineHeight = 1.173f, ascent = 0.937f;

std::string ReadFont() {
  const char* home = std::getenv("HOME");
  // getenv returns null for a missing variable, and a string must not be made from null.
  const std::string own = home ? home : "";
  for (const std::string& folder :
       {Resources::Folder() + "/fonts", own + "/.local/share/fonts", own + "/.fonts",
        std::string("/usr/share/fonts/truetype/wqy"), std::string("/usr/share/fonts/wqy-microhei"),
        std::string("/usr/local/share/fonts")}) {
    const std::string path = folder + "/wqy-microhei.ttc";
    // The first folder that has the file decides; if reading fails there, the later ones are not
    // tried.
    if (Files::Exists(path)) return Files::Read(path).value_or("");
  }
  Log::Error("wqy-microhei.ttc is in none of the folders for fonts: no words can be shown");
  return "";
}

// The letter fills the upper 32 bits, the size starts at bit 16, the outline at bit 1, and bold is
// bit 0. A bold letter with outline 2 ends in binary 101. Keys stay distinct while the size is
// below 65536 and the outline below 32768.
uint64_t Key(char32_t letter, const Letters::Style& style) {
  return uint64_t(letter) << 32 | uint64_t(style.size) << 16 | uint64_t(style.outline) << 1 |
         uint64_t(style.bold);
}

}  // namespace

Letters::Letters() : file(ReadFont()) {
  if (file.empty()) return;
  if (TTF_Init() == 0) {
    // SDL reads straight from `file` without copying, so the string must stay unchanged as long as
    // the font is open. The 1 lets the font close the reader.
    font = TTF_OpenFontRW(SDL_RWFromConstMem(file.data(), int(file.size())), 1, measuredSize);
  }
  if (!font) {
    Log::Error(std::string("no words can be shown: ") + TTF_GetError());
    return;
  }
  // Hinting would bend letters to the pixel grid, and widths measured at 1000 would no longer
  // scale to small sizes.
  TTF_SetFontHinting(font, TTF_HINTING_NONE);
}

Letters::~Letters() {
  if (font) TTF_CloseFont(font);
  TTF_Quit();
}

bool Letters::Use(const Style& style) {
  if (!font) return false;
  TTF_SetFontSize(font, style.size);
  TTF_SetFontStyle(font, style.bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
  TTF_SetFontOutline(font, style.outline);
  return true;
}

// Measured once per letter and scaled: 556 at size 1000 is stored as 0.556 and gives 11.12 at size
// 20. Without a font a letter is as wide as the font size. Bold letters get the same advance as
// plain ones.
float Letters::Advance(char32_t letter, int fontSize) {
  const auto [entry, isNew] = advances.try_emplace(letter, 1.0f);
  if (isNew) {
    int advance = measuredSize;
    if (Use({.size = measuredSize})) {
      TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
    }
    entry->second = float(advance) / measuredSize;
  }
  return entry->second * float(fontSize);
}

// Rounded up to whole units: size 20 gives a line of 24 (from 23.46) and an ascent of 19 (from
// 18.74).
int Letters::LineHeight(int fontSize) { return int(std::ceil(lineHeight * float(fontSize))); }
int Letters::Ascent(int fontSize) { return int(std::ceil(ascent * float(fontSize))); }

const std::shared_ptr<Page>& Letters::CurrentPage() {
  const auto& open = Service<Pages>().Open();
  // Holding the old page keeps its address from being used again, so comparing pointers is enough
  // to notice a new one.
  if (page != open) {
    letters.clear();
    page = open;
    const int edition = Service<Pages>().Edition();
    if (std::exchange(drawnFor, edition) != edition) drawn.clear();
  }
  return page;
}

Letters::Letter Letters::Find(char32_t letter, const Style& style) {
  CurrentPage();
  const uint64_t key = Key(letter, style);
  if (const auto known = letters.find(key); known != letters.end()) return known->second;
  // A letter without ink is stored too, as an empty entry, and is not rendered again.
  const auto [entry, isNew] = drawn.try_emplace(key);
  if (isNew) entry->second = Draw(letter, style);
  const Letter placed = Place(entry->second);
  // Has to run before the place is stored: if Place opened a new page, this empties `letters`, and
  // the new place would be lost with the old ones. It may empty `drawn` as well, so `entry` must
  // not be used from here on.
  CurrentPage();  // it may have been the one that did not fit any more
  return letters[key] = placed;
}

Letters::Drawn Letters::Draw(char32_t letter, const Style& style) {
  if (!Use(style)) return {};
  const auto whole = Pixels::Take(TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}));
  if (!whole) return {};

  // Cut to what is not empty, with an empty edge that keeps it smooth when it is turned or scaled.
  SDL_Rect ink{whole->width, whole->height, 0, 0};
  int right = 0, below = 0;
  for (int y = 0; y < whole->height; ++y) {
    for (int x = 0; x < whole->width; ++x) {
      if (whole->rgba[size_t(y * whole->width + x)] >> 24 == 0) continue;
      ink = {std::min(ink.x, x), std::min(ink.y, y), 0, 0};
      right = std::max(right, x + 1);
      below = y + 1;
    }
  }
  if (right == 0) return {};
  // Ink in columns 3 to 9 gives right = 10 and a width of 7 + 2 = 9, with the ink starting in
  // column 1.
  Drawn cut{.width = right - ink.x + 2, .height = below - ink.y + 2};
  cut.cover.resize(size_t(cut.width * cut.height));
  for (int y = ink.y; y < below; ++y) {
    for (int x = ink.x; x < right; ++x) {
      cut.cover[size_t((y - ink.y + 1) * cut.width + x - ink.x + 1)] =
          uint8_t(whole->rgba[size_t(y * whole->width + x)] >> 24);
    }
  }

  // The surface begins at the pen, or at the letter's own left or top where that lies further out.
  int left = 0, top = 0;
  TTF_GlyphMetrics32(font, letter, &left, nullptr, nullptr, &top, nullptr);
  // Heights count upwards from the foot line. With an ascent of 19, ink in rows 4 to 18 and no
  // outline, foot is 16 and the cut 17 high, so low.y is -1: just the empty edge lies below the
  // line.
  const int foot = std::max(top, TTF_FontAscent(font)) - (ink.y - 1) - style.outline;
  cut.low = {ink.x - 1 + std::min(left, 0) - style.outline, foot - cut.height};
  return cut;
}

Letters::Letter Letters::Place(const Drawn& drawn) const {
  if (drawn.cover.empty()) return {};
  Pixels pixels = Pixels::Room(drawn.width, drawn.height);
  // Each pixel is white and only its alpha varies, so cover 128 becomes 0x80ffffff.
  std::ranges::transform(drawn.cover, pixels.rgba.begin(),
                         [](uint8_t cover) { return uint32_t(cover) << 24 | 0x00ffffff; });
  const Rect uv = Service<Pages>().Put(std::move(pixels)).uv;
  return {drawn.low,
          drawn.low + glm::ivec2(drawn.width, drawn.height),
          {uv.x, uv.y},
          {uv.x + uv.width, uv.y + uv.height}};
}

void Letters::WriteInto(Pixels& picture, const std::string& words, float size, Vector2 middle,
                        const Color& color) {
  if (!Use({.size = std::max(int(std::lround(size)), 1)})) return;
  const auto written =
      Pixels::Take(TTF_RenderUTF8_Blended(font, words.c_str(), {255, 255, 255, 255}));
  if (!written) return;
  const glm::ivec2 corner = glm::round(middle - Vector2(written->width, written->height) / 2.0f);
  for (int i = 0; i < int(written->rgba.size()); ++i) {
    const glm::ivec2 at = corner + glm::ivec2(i % written->width, i / written->width);
    // Words that reach beyond the picture are cut off at its edge.
    if (at.x < 0 || at.y < 0 || at.x >= picture.width || at.y >= picture.height) continue;
    const float cover = float(written->rgba[size_t(i)] >> 24) / 255 * color.a;
    auto* part = reinterpret_cast<uint8_t*>(&picture.rgba[size_t(at.y * picture.width + at.x)]);
    // Alpha moves towards 1 like a fourth colour. A byte of 100 under white with a cover of 0.5
    // becomes 177.
    for (const float above : {color.r, color.g, color.b, 1.0f}) {
      *part = uint8_t(float(*part) + (above * 255 - float(*part)) * cover);
      ++part;
    }
  }
}

}  // namespace engine
