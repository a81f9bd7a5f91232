#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TreeText.h"
#include "engine/widgets/text/Label.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

struct TreeTextTest : EngineTest {};

TEST_F(TreeTextTest, ShowsNamesPlacesTextsAndSprites) {
  Object& window = Object::Make("Window", game.UiRoot());
  window.Attach<Panel>().SetDepth(7);
  Object& row = Object::Make("Row", window);
  row.SetPosition({10, -2.5f, 0});
  row.SetAlpha(0.5f);
  Sprite& sprite = row.Attach<Sprite>();
  sprite.SetSize(40, 30);
  sprite.SetSpriteName("btn_1_n");
  Object& note = Object::Make("Note", row);
  Label& label = note.Attach<Label>();
  label.SetOverflow(Overflow::Cut);
  label.SetSize(90, 20);
  label.SetDepth(2);
  label.SetText("hello");
  note.SetActive(false);
  EXPECT_EQ(TreeText(window),
            "Window  0,0,0  panel 7\n"
            "  Row  10,-2.5,0 alpha 0.5  40x30 depth 0 sprite no atlas:btn_1_n\n"
            "    (Note)  0,0,0  90x20 depth 2 \"hello\"\n");
  EXPECT_NE(TreeText().find("UI Root"), std::string::npos);
}

}  // namespace
}  // namespace engine
