#include "engine/draw/Palette.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "support/EngineTest.h"
#include "support/WrittenAssets.h"

namespace engine {
namespace {

/// Stands in for the sound of the buttons, which the engine does not know.
struct ButtonSound : Component {
  std::string soundName;
  static void DescribeFields(Fields& fields) { fields.Add("soundName", &ButtonSound::soundName); }
};

/// Stands in for the mark of what Esc presses, which it does not know either.
struct LeadsBack : Component {};

/// What the shipped kit does for a skin that begins with it.
class KitTest : public EngineTest {
 protected:
  KitTest() {
    game.Types().Add<ButtonSound>("UISound");
    game.Types().Add<LeadsBack>("WayBack");
    for (const char* name : {"Common", "Public", "kit", "Defaults.skin.xml"}) {
      std::filesystem::create_symlink(InSources("assets/") + name,
                                      Resources::Folder() + "/" + name);
    }
  }
  Object& Make(const std::string& xml) {
    assets.Write("Sample.skin.xml", xml);
    return *Skin::Make("Sample", game.UiRoot());
  }
  static Color Named(const char* name) { return Service<Palette>().Find(name).value(); }

  WrittenAssets assets;
};

TEST_F(KitTest, AWindowPlacesItsPartsByItsSize) {
  Object& window = Make(R"(<skin base="Common/SmallWindow" size="600,400" text="礼包兑换">
    <node name="BtnClose" at="1,2"/></skin>)");
  const auto title = window.Find("Title")->Get<Sprite>();
  const auto words = window.Find("Title/Label")->Get<Label>();
  EXPECT_EQ(words->Text(), "礼包兑换");
  EXPECT_EQ(title->GetObject().Position(), Vector3(0, 186, 0));
  EXPECT_EQ(window.Find("Paper")->Get<Sprite>()->Size(), Vector2(544, 268));

  window.Get<Sprite>()->SetHeight(500);
  EXPECT_EQ(window.Find("Foot")->Position().y, -202);
  EXPECT_EQ(window.Find("Paper")->Get<Sprite>()->Height(), 368);
  EXPECT_EQ(window.Find("BtnClose")->Position(), Vector3(1, 2, 0)) << "placed by hand";

  words->SetText("一个长了许多的标题");
  EXPECT_NEAR(title->Width() - words->Width(), 156, 1);
}

TEST_F(KitTest, WhatTheShortFormsCannotReachIsAnError) {
  Make(R"(<skin><node name="A" text="x"/><node name="B" size="9,9"/><node name="C" dock="Top"/>
    <node name="D"><Label color="inc"/></node></skin>)");
  EXPECT_EQ(TakeErrors().size(), 4u);
}

TEST_F(KitTest, RawColoursBecomeThoseOfTheLabelsGround) {
  Object& skin = Make(R"(<skin><node name="Paper"><Label color="ink"/></node>
    <node name="Dark"><Label color="cream"/></node></skin>)");
  Label& onPaper = *skin.Find("Paper")->Get<Label>();
  const Label& onDark = *skin.Find("Dark")->Get<Label>();
  onPaper.SetColor({1, 1, 1});  // code cannot change the ground by a raw colour
  const struct {
    const char *raw, *paper, *dark;
  } cases[] = {{"ff0000", "loss", "red"},
               {"06ff00", "gain", "green"},
               {"ffffff", "ink", "cream"},
               {"1020f0", "blue-ink", "blue"},
               {"7c1f1c", "cinnabar-deep", "cinnabar-deep"}};
  for (const auto& [raw, paper, dark] : cases) {
    EXPECT_EQ(onPaper.ShownColor(*Color::Parse(raw)), Named(paper)) << raw;
    EXPECT_EQ(onDark.ShownColor(*Color::Parse(raw)), Named(dark)) << raw;
  }
  EXPECT_EQ(onDark.ShownColor({1, 0, 0, 0.5f}), Named("red 50%"));
}

TEST_F(KitTest, AViewShowsABarWhileItsContentOverflows) {
  Object& skin = Make(R"(<skin><Panel/><node name="View" at="10,20">
    <Panel clip="0,0,300,100"/><ScrollView/>
    <node name="Text" base="Common/Prose" at="-150,50" text="一"/></node></skin>)");
  const auto view = skin.Find("View")->Get<ScrollView>();
  const auto show = [&](const char* text) {
    view->Find("Text")->Get<Label>()->SetText(text);
    view->ResetPosition();
  };
  game.Step();
  EXPECT_FALSE(skin.Find("ListBar"));

  show("一\n二\n三\n四\n五\n六\n七\n八\n九\n十");
  const Ref<Object> bar = skin.Find("ListBar");
  ASSERT_TRUE(bar && bar->IsActive());
  view->ScrollTo({0, 1});
  EXPECT_EQ(bar->Position(), Vector3(168, 20, 0));
  EXPECT_EQ(bar->Find("Front")->Get<Sprite>()->Height(), 33);

  view->GetObject().SetActive(false);
  EXPECT_FALSE(bar->IsActive());
  view->GetObject().SetActive(true);
  EXPECT_TRUE(bar->IsActive());
  show("一");
  EXPECT_FALSE(bar->IsActive());

  skin.SetActive(false);
  show("一\n二\n三\n四\n五");
  skin.SetActive(true);
  EXPECT_TRUE(bar->IsActive()) << "filled while it was hidden";
}

}  // namespace
}  // namespace engine
