#include "engine/text/Utf8.h"
#include "engine/widgets/text/TextLayout.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class TextLayoutTest : public EngineTest {
 protected:
  static std::string Words(const TextLayout& layout, const std::string& between = "/") {
    std::string all;
    for (const auto& line : layout.lines) {
      if (&line != &layout.lines.front()) all += between;
      for (size_t i = line.first; i < line.end; ++i)
        AppendCharacter(all, layout.letters[i].character);
    }
    return all;
  }
};

TEST_F(TextLayoutTest, BreaksLines) {
  struct Case {
    std::string text;
    TextStyle style;
    std::string lines;
    float width = -1;
  };
  const Case cases[] = {
      {"", {}, "", 0},
      {"赵云", {}, "赵云", 40},
      {"赵云\n关羽张飞", {}, "赵云/关羽张飞", 80},
      {"\n", {}, "/", 0},
      {"滚滚长江东逝水", {.width = 60}, "滚滚长/江东逝/水", 60},
      {"滚滚长江", {.width = 10}, "滚/滚/长/江", 20},
      {"ab cd ef", {.width = 60}, "ab cd /ef"},
      {"abcdefgh", {.width = 40}, "abc/defg/h"},
      {"得到VIP礼包", {.width = 70}, "得到VIP/礼包"},
      {"一二三四五六", {.maxLines = 2, .width = 40}, "一二/三四", 40},
      {"赵云，关羽。", {.width = 40}, "赵/云，/关/羽。"},
      {"看「青玉」", {.width = 40}, "看/「青/玉」"},
      {"一二", {.gap = 5}, "一二", 45},
      {"龙战", {.vertical = true}, "龙/战", 20},
  };
  for (const Case& one : cases) {
    const TextLayout layout(one.text, one.style);
    EXPECT_EQ(Words(layout), one.lines);
    if (one.width >= 0) EXPECT_FLOAT_EQ(layout.width, one.width) << one.text;
  }
  EXPECT_EQ(TextLayout("", {}).Height(), 24) << "an empty text is one line high";
  EXPECT_GT(TextLayout("abcdefgh", {.width = 40}).lines.size(), 1u)
      << "a long word is broken anywhere";
}

TEST_F(TextLayoutTest, ReadsMarks) {
  struct Case {
    std::string text, words;
  };
  const Case cases[] = {
      {"[ff0000]红[-]白", "红白"},
      {"[-][-]白[/u][/url]", "白"},
      {"[ff0000]红", "红"},
      {"[1] [abc] [gggggg] [", "[1] [abc] [gggggg] ["},
      {"[url=http://a/b]去[/url]", "去"},
  };
  for (const Case& one : cases) EXPECT_EQ(Words(TextLayout(one.text, {})), one.words);

  const TextLayout nested("[ff0000]a[00ff00]b[-]c[-]d[u]e[url=1]f[url=2]g[/url]h[/u]i", {});
  std::string seen;
  for (const auto& letter : nested.letters) {
    seen += letter.color ? letter.color->ToText() : "own";
    seen += (letter.underlined ? "_" : "") +
            (letter.link < 0 ? "" : nested.links[size_t(letter.link)]) + " ";
  }
  EXPECT_EQ(seen, "#ff0000ff #00ff00ff #ff0000ff own own_ own_1 own_2 own_ own ");
}

}  // namespace
}  // namespace engine
