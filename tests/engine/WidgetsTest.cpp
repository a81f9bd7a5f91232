#include "engine/draw/Drawing.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "support/EngineTest.h"
#include "support/TemporaryFolder.h"

namespace engine {
namespace {

/// Counts how often its quads were made, and keeps the last ones.
template <class T>
struct Watched : T {
  int built = 0;
  DrawList list;
  void Build(DrawList& out) override {
    ++built;
    T::Build(out);
    list = out;
  }
};

class WidgetsTest : public EngineTest {
 protected:
  WidgetsTest() {
    std::filesystem::create_directory_symlink(std::filesystem::absolute(shipped) / "kit",
                                              folder.Path() + "/kit");
    EXPECT_TRUE(Files::Write(folder.Path() + "/Test.atlas.xml",
                             "<atlas><sprite name=\"window\" file=\"kit/window\"/></atlas>"));
    Resources::SetFolder(folder.Path());
  }
  ~WidgetsTest() override { Resources::SetFolder(shipped); }

  template <class T>
  Watched<T>& Add() {
    return Object::Make("widget", game.UiRoot()).template Attach<Watched<T>>();
  }
  static void Draw() { Service<Drawing>().Prepare(); }

  TemporaryFolder folder;
  const std::string shipped = Resources::Folder();
};

// --- Sprites

TEST_F(WidgetsTest, SpritesAreBuiltAgainOnlyForWhatShowsAtOnce) {
  auto& sprite = Add<Sprite>();
  sprite.SetAtlas(Atlas::Load("Test"));
  sprite.SetSpriteName("window");
  Draw();
  const auto rebuilds = [&](const std::function<void()>& change) {
    const int before = sprite.built;
    change();
    Draw();
    return sprite.built - before;
  };
  EXPECT_EQ(rebuilds([&] { sprite.SetFillAmount(0.5f); }), 1);
  EXPECT_EQ(rebuilds([&] { sprite.SetFillAmount(0.5f); }), 0);
  EXPECT_EQ(rebuilds([&] { sprite.SetType(SpriteType::Polygon); }), 1);
  EXPECT_EQ(rebuilds([&] { sprite.Shape().SetPolygonWidth(10); }), 0);
  EXPECT_EQ(sprite.list.corners.size(), 4u);
  EXPECT_EQ(rebuilds([&] { sprite.SetAlpha(0.5f); }), 1);
  EXPECT_EQ(sprite.list.corners.size(), 36u);
  EXPECT_EQ(rebuilds([&] { sprite.SetFlip(Flip::Both); }), 1);

  sprite.SetFillAmount(7);
  EXPECT_EQ(sprite.FillAmount(), 1);
  sprite.SetFillAmount(NAN);
  EXPECT_EQ(sprite.FillAmount(), 0);
}

TEST_F(WidgetsTest, SpritesWithoutAPictureDrawNothing) {
  auto& sprite = Add<Sprite>();
  for (const char* name : {"", "unknown"}) {
    sprite.SetSpriteName(name);
    Draw();
    EXPECT_FALSE(sprite.list.page);
    sprite.SetAtlas(Atlas::Load("Test"));
    Draw();
    EXPECT_FALSE(sprite.list.page);
    EXPECT_EQ(sprite.SpriteName(), name);
  }
  sprite.MakeNativeSize();
  EXPECT_EQ(sprite.Size(), Vector2(100, 100));
}

TEST_F(WidgetsTest, SlicedSpritesKeepRoomForTheirBorders) {
  auto& sprite = Add<Sprite>();
  sprite.SetAtlas(Atlas::Load("Test"));
  sprite.SetSpriteName("window");  // borders of 48
  sprite.SetSize(10, 200);
  EXPECT_EQ(sprite.Size(), Vector2(10, 200));
  sprite.SetType(SpriteType::Sliced);
  sprite.SetSize(10, 200);
  EXPECT_EQ(sprite.Size(), Vector2(96, 200));
}

TEST_F(WidgetsTest, KnobsFollowTheEndOfTheirBar) {
  auto& sprite = Add<Sprite>();
  sprite.knob = Object::Make("knob", sprite.GetObject());
  sprite.knob->SetPosition({0, 7, 0});
  sprite.SetSize(240, 20);
  sprite.SetFillDirection(FillDirection::Horizontal);
  sprite.Shape().tiledOffset = {60, 0};
  struct Case {
    float fill;
    bool invert, shown;
    float x;
  };
  for (const Case& one :
       {Case{0.25f, false, false, 0}, {0.5f, false, true, 120}, {0.25f, true, true, 180}}) {
    sprite.SetFillAmount(one.fill);
    sprite.SetInverted(one.invert);
    sprite.RefreshSlider();
    EXPECT_EQ(sprite.knob->IsActive(), one.shown);
    if (one.shown) EXPECT_EQ(sprite.knob->Position(), Vector3(one.x, 7, 0));
  }
}

// --- Labels

TEST_F(WidgetsTest, LabelsKnowTheirSizeAtOnce) {
  auto& label = Add<Label>();
  label.SetText("");
  EXPECT_EQ(label.Size(), Vector2(0, 24));
  label.SetText("赵云");
  EXPECT_EQ(label.Size(), Vector2(40, 24));
  label.SetText("赵云\n关羽张飞");
  EXPECT_EQ(label.Size(), Vector2(80, 48));
  label.SetFontSize(22);
  EXPECT_EQ(label.Size(), Vector2(88, 52));
  EXPECT_EQ(label.Measure("一"), Vector2(22, 26));
  label.SetText("1");
  EXPECT_EQ(label.Width(), 13) << "12.1 units, rounded up";

  // A label and an icon side by side, centred together.
  label.SetFontSize(20);
  label.SetGap(1);
  label.SetText("五个大字的");
  label.SetWidth(101);
  const int icon = 40, gap = 19, whole = label.Width() + gap + icon;
  EXPECT_EQ(whole, 160);
  EXPECT_EQ(whole / 2 - label.Width() / 2, 30);
  EXPECT_EQ(-whole / 2, -80);
}

TEST_F(WidgetsTest, LabelsFitTheirTextInEachWay) {
  auto& label = Add<Label>();
  label.SetSize(100, 30);
  label.SetText("滚滚长江东逝水");  // 140 wide
  struct Case {
    Overflow overflow;
    Vector2 size;
    size_t letters;
  };
  for (const Case& one : {Case{Overflow::Free, {140, 24}, 7},
                          {Overflow::Wrap, {100, 48}, 7},
                          {Overflow::Shrink, {100, 30}, 7},
                          {Overflow::Cut, {100, 30}, 5}}) {
    label.SetOverflow(one.overflow);
    Draw();
    EXPECT_EQ(label.Size(), one.size) << int(one.overflow);
    EXPECT_EQ(label.list.corners.size(), one.letters * 4) << int(one.overflow);
    if (one.overflow == Overflow::Free) continue;
    for (const auto& corner : label.list.corners) {
      EXPECT_LE(std::abs(corner.at.x), 52)
          << int(one.overflow);  // an empty edge of a pixel is allowed
    }
  }
}

TEST_F(WidgetsTest, LinksLieUnderTheirWords) {
  auto& label = Add<Label>();
  label.SetPivot(Pivot::TopLeft);
  label.SetText("去[url=http://a.example/x]看看[/url]吧\n[url=2]二[/url]");
  struct Case {
    Vector2 at;
    std::optional<std::string> link;
  };
  for (const Case& one : {Case{{10, -12}, {}},
                          {{30, -12}, "http://a.example/x"},
                          {{59, -12}, "http://a.example/x"},
                          {{70, -12}, {}},
                          {{10, -36}, "2"},
                          {{30, -36}, {}},
                          {{30, 5}, {}}}) {
    EXPECT_EQ(label.LinkAt(one.at), one.link) << one.at.x << "," << one.at.y;
  }
}

TEST_F(WidgetsTest, WordsTakeTheColoursOfTheirMarks) {
  auto& label = Add<Label>();
  label.SetColor({1, 1, 1, 0.5f});
  label.SetText("[ff0000]红[-]白");
  label.SetEffect(TextEffect::Outline, {0, 0, 0, 1});
  Draw();
  ASSERT_EQ(label.list.corners.size(), 16u) << "the edges first, then the letters";
  const auto color = [&](size_t letter) {
    const auto& corner = label.list.corners[letter * 4];
    return std::array<int, 4>{corner.r, corner.g, corner.b, corner.a};
  };
  EXPECT_EQ(color(0), (std::array<int, 4>{0, 0, 0, 128}));
  EXPECT_EQ(color(1), color(0));
  EXPECT_EQ(color(2), (std::array<int, 4>{255, 154, 132, 128})) << "the palette's red";
  EXPECT_EQ(color(3), (std::array<int, 4>{255, 243, 210, 128})) << "the palette's white";
}

TEST_F(WidgetsTest, ABrokenFontIsToldOnce) {
  ASSERT_TRUE(Files::Write(folder.Path() + "/fonts/wqy-microhei.ttc", "no font"));
  auto& label = Add<Label>();
  label.SetText("赵云");
  Draw();
  EXPECT_EQ(label.Size(), Vector2(40, 24)) << "layouts still have something to go by";
  EXPECT_TRUE(label.list.corners.empty());
  EXPECT_EQ(TakeErrors().size(), 1u);
}

// --- Pictures

TEST_F(WidgetsTest, PictureWidgetsKeepWhatTheyHave) {
  auto& widget = Add<PictureWidget>();
  widget.SetPath("kit/seal");
  widget.MakeNativeSize();
  EXPECT_EQ(widget.Size(), Vector2(56, 56));
  const auto picture = widget.GetPicture();
  widget.SetPath("kit/nothing");
  EXPECT_EQ(widget.GetPicture(), picture);
  EXPECT_EQ(widget.Path(), "kit/seal");
  Draw();
  EXPECT_TRUE(widget.list.page);
  widget.SetPicture(nullptr);
  Draw();
  EXPECT_FALSE(widget.list.page);
  widget.SetPicture(Picture::Blank(10, 10));
  widget.SetLook({.kind = Look::Blur});
  Draw();
  EXPECT_TRUE(widget.list.blursBehind);
}

}  // namespace
}  // namespace engine
