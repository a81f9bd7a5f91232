#pragma once
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Page.h"

typedef struct _TTF_Font TTF_Font;

namespace engine {

struct Pixels;

/// The game's font: how much room its letters take, and the letters themselves, drawn when they are
/// first shown.
class Letters {
 public:
  Letters();
  ~Letters();
  Letters(const Letters&) = delete;

  // --- Measures in UI units, the same whatever the window's size

  float Advance(char32_t letter, int fontSize);
  static int LineHeight(int fontSize);
  static int Ascent(int fontSize);  // from the top of a line to the foot of its letters

  // --- Letters on a page

  struct Style {
    int size = 20;  // in pixels
    bool bold = false;
    int outline = 0;  // the width of its edge, which is drawn with the letter as one surface
  };
  struct Letter {
    Vector2 low{0},
        high{0};  // in pixels from the pen's place on the foot line; both 0 = nothing to draw
    Vector2 uvLow{0}, uvHigh{0};
  };
  Letter Find(char32_t letter, const Style& style);

  /// Writes words into a picture, with their middle at a place counted from the upper left corner.
  void WriteInto(Pixels& picture, const std::string& words, float size, Vector2 middle,
                 const Color& color);

  /// The page of all letters that are found now. When it has become another one while a text was
  /// put together, the text has to be begun anew.
  const std::shared_ptr<Page>& CurrentPage();

 private:
  /// A letter as the font draws it. It is kept, since each new page needs its letters again.
  struct Drawn {
    glm::ivec2 low{0};  // from the pen's place on the foot line
    int width = 0, height = 0;
    std::vector<uint8_t> cover;  // of each pixel, 0 to 255
  };
  Drawn Draw(char32_t letter, const Style& style);
  Letter Place(const Drawn& drawn) const;
  /// Sets the font to that style. Returns false if there is no font.
  bool Use(const Style& style);

  std::string file;  // all of it: the font reads from here
  TTF_Font* font = nullptr;
  std::unordered_map<char32_t, float> advances;  // for a font size of 1
  std::unordered_map<uint64_t, Drawn> drawn;
  int drawnFor = 0;  // the edition of the pages
  std::shared_ptr<Page> page;
  std::unordered_map<uint64_t, Letter> letters;
};

}  // namespace engine
