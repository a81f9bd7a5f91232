/*
 * Loads pictures from small files written into a temporary folder and follows them from drawing to
 * place on a shared page. Most checks ask a picture for a place at some scale, then read its size
 * or colour back from the patches that the page holds in memory. Pages are shared state: a place
 * keeps its page alive, while a page that only the service holds can be dropped when others are
 * put. Other tests cover the raster bands, the multiplication by alpha, broken input and atlases
 * that name parts of pictures.
 */
#include <SDL_image.h>

#include "engine/draw/Window.h"
#include "engine/draw/pictures/Atlas.h"
#include "engine/draw/pictures/Pages.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/draw/pictures/Raster.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "support/EngineTest.h"
#include "support/TemporaryFolder.h"

namespace engine {
namespace {

/// Pictures and atlases from a folder that the test fills.
class PictureTest : public EngineTest {
 protected:
  PictureTest() { Resources::SetFolder(folder.Path()); }
  // The resource folder is global, so it must be put back before the next test loads anything.
  ~PictureTest() override { Resources::SetFolder(shipped); }

  void Write(const std::string& name, const std::string& text) {
    ASSERT_TRUE(Files::Write(folder.Path() + "/" + name, text));
  }
  // The last path covers the whole view box and is painted over whatever is passed in as inside,
  // so a test that wants to see its own shape passes "none" as the colour. The view box starts at
  // 10, 20 to show that an origin other than zero is honoured.
  static std::string Svg(const std::string& inside, const std::string& color = "#ff0000") {
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"8\" height=\"4\" viewBox=\"10 20 8 "
           "4\">\n" +
           inside + "<path fill=\"" + color + "\" d=\"M10 20H18V24H10Z\"/></svg>";
  }
  /// The colour in the middle of a place, as "#rrggbbaa".
  static std::string ColorAt(const PagePlace& place) {
    // The place's v runs upwards while the rows of a page run downwards, hence the 1 - y. With a
    // page 100 high, y = 0.9 and a height of 0.1, the middle is row 5.
    const Page& page = *place.page;
    const int x = int((place.uv.x + place.uv.width / 2) * float(page.width));
    const int y = int((1 - place.uv.y - place.uv.height / 2) * float(page.height));
    const auto patch = std::ranges::find_if(page.patches, [&](const Page::Patch& one) {
      return x >= one.x && x < one.x + one.pixels.width && y >= one.y &&
             y < one.y + one.pixels.height;
    });
    if (patch == page.patches.end()) return "unwritten";
    // The bytes are read in memory order, red first. The index is relative to the patch, not to
    // the page.
    const auto* part = reinterpret_cast<const uint8_t*>(
        &patch->pixels.rgba[size_t((y - patch->y) * patch->pixels.width + x - patch->x)]);
    return Color{float(part[0]) / 255, float(part[1]) / 255, float(part[2]) / 255,
                 float(part[3]) / 255}
        .ToText();
  }
  static Vector2 PixelSize(const PagePlace& place) {
    // Rounding removes the small error left by dividing pixels by the page size and multiplying
    // again.
    return glm::round(Vector2(place.uv.width * float(place.page->width),
                              place.uv.height * float(place.page->height)));
  }

  TemporaryFolder folder;
  // Members are initialised before the constructor's body runs, so this still catches the folder
  // that was set before the test replaced it.
  const std::string shipped = Resources::Folder();
};

TEST_F(PictureTest, ReadsDrawings) {
  Write("a.svg", Svg("<!-- A frame. nine 1 2 3 4. -->"));
  // Jade turns red into green and green into blue. Applied at once, red ends as green; applied one
  // after the other it would end as blue. Joining sets with a plus does work in sequence, so
  // jade+swap takes red through green to blue.
  Write("kit/palettes.txt",
        "- robes\npal jade #ff0000=#00ff00 #00ff00=#0000ff\npal swap #00ff00=#0000ff\n");
  const auto plain = Picture::Load("a");
  ASSERT_TRUE(plain);
  EXPECT_EQ(plain->Size(), Vector2(8, 4));
  EXPECT_EQ(plain->Origin(), Vector2(10, 20));
  EXPECT_EQ(plain->Nine().top, 2);
  EXPECT_EQ(plain->Nine().bottom, 4);
  EXPECT_EQ(ColorAt(plain->At()), "#ff0000ff");
  EXPECT_EQ(ColorAt(Picture::Load("a", "jade")->At()), "#00ff00ff")
      << "all exchanges of a set at once";
  EXPECT_EQ(ColorAt(Picture::Load("a", "jade+swap")->At()), "#0000ffff");
  // Pure red becomes 76, or 4c, in each channel, as a red weight of 0.299 gives: 0.299 × 255 =
  // 76.2.
  EXPECT_EQ(ColorAt(plain->At(1, {.kind = Look::Grey})), "#4c4c4cff");
  EXPECT_EQ(Picture::Load("a"), plain);

  // An unknown set of colours costs an error line but still yields a picture.
  EXPECT_TRUE(Picture::Load("a", "lost"));
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"a: there is no set of colours named lost"});
}

TEST_F(PictureTest, MakesDrawingsAsSharpAsTheyAreShown) {
  Write("a.svg", Svg(""));
  const auto picture = Picture::Load("a");
  EXPECT_EQ(PixelSize(picture->At(1)), Vector2(8, 4));
  EXPECT_EQ(PixelSize(picture->At(2.5f)), Vector2(20, 10));
  EXPECT_EQ(picture->At(1).uv, picture->At(1).uv);
  // One that grows all the time settles on a few sizes, each at least as large as needed.
  std::set<float> widths;
  // About 190 scales are asked for. The floor allows for a width that is no whole number, such as
  // 8 × 1.1 = 8.8, where 8 pixels would pass.
  for (float scale = 1; scale < 20; scale += 0.1f) {
    const float width = PixelSize(picture->At(scale)).x;
    EXPECT_GE(width, std::floor(8 * scale));
    widths.insert(width);
  }
  EXPECT_LE(widths.size(), 12u);
}

TEST_F(PictureTest, WhatWasPreparedIsThereWhetherItsThreadHasEndedOrNot) {
  Write("a.svg", Svg(""));
  const auto picture = Picture::Load("a");
  for (const float scale : {100.0f, 50.0f, 2.0f}) picture->Prepare(scale, {});
  // Asked for straight after Prepare, the place must have its full size whether or not the drawing
  // is finished. The step below gives the game a frame to take over finished work before the next
  // size is read.
  EXPECT_EQ(PixelSize(picture->At(100)), Vector2(800, 400));
  Engine::Get().Step();
  EXPECT_EQ(ColorAt(picture->At(50)), "#ff0000ff");
  picture->Prepare(200, {});
  // Scale 30 needs only 240 x 120, and the smallest prepared size that covers it is the one for
  // scale 50, 400 x 200. It is taken instead of drawing another.
  EXPECT_EQ(PixelSize(picture->At(30)), Vector2(400, 200)) << "prepared sizes count as made";
}

TEST_F(PictureTest, FindsRoomAgainWhenPagesAreFull) {
  Write("a.svg", Svg(""));
  const auto picture = Picture::Load("a");
  // Keeping this place holds its page, so the page must outlive the sixty pictures of 480 x 240
  // pixels that follow.
  const PagePlace first = picture->At(60);
  std::weak_ptr<Page> page = first.page;
  std::vector<std::shared_ptr<const Picture>> others;
  for (int i = 0; i < 60; ++i) {
    Write("b" + std::to_string(i) + ".svg", Svg(""));
    others.push_back(Picture::Load("b" + std::to_string(i)));
    others.back()->At(60);
  }
  EXPECT_NE(others.back()->At(60).page, first.page);
  EXPECT_EQ(ColorAt(first), "#ff0000ff") << "what is still shown stays";
  EXPECT_EQ(ColorAt(picture->At(60)), "#ff0000ff");
}

TEST_F(PictureTest, PagesThatNobodyShowsGoInTheOrderOfTheirLastUse) {
  const auto put = [] { return Service<Pages>().Put(Pixels::Room(2048, 2048)).page; };
  const std::shared_ptr<Page> shown = put();
  // Weak pointers leave the service as the only owner of these two pages, so they expire as soon
  // as it drops them. Marking one as used in each round keeps it ahead of the other in the order
  // of last use.
  const std::weak_ptr<Page> often = put(), once = put();
  for (int i = 0; i < 20; ++i) {
    ASSERT_FALSE(often.expired());
    often.lock()->CountAsUsed();
    put();
  }
  EXPECT_TRUE(once.expired());
  // The two owners are this test and the service.
  EXPECT_EQ(shown.use_count(), 2) << "it is still kept when its widget has gone";
}

TEST_F(PictureTest, ADrawingThatLostItsPageComesBackUnchanged) {
  Write("a.svg", Svg(R"(<circle cx="13" cy="21" r="0.8" fill="#0080ff"/>)", "none"));
  const auto picture = Picture::Load("a");
  const Look plain, grey{.kind = Look::Grey};
  // Returns a copy of the pixels and lets the place go at once. A place kept here would hold the
  // page and it could never expire below.
  const auto pixels = [&](const Look& look) {
    return picture->At(100, look).page->patches.at(0).pixels.rgba;
  };
  picture->Prepare(100, plain);  // both looks wait for one drawing
  picture->Prepare(100, grey);
  const auto before = pixels(plain), greyBefore = pixels(grey);
  EXPECT_NE(before, greyBefore);
  const std::weak_ptr<Page> page = picture->At(100, plain).page;
  // Twenty large pages of differing widths push out the page that nobody holds. The looks are then
  // asked for in the opposite order, so the result must not depend on which comes first.
  for (int width = 2000; width < 2020; ++width) Service<Pages>().Put(Pixels::Room(width, 2048));
  ASSERT_TRUE(page.expired());
  EXPECT_EQ(pixels(grey), greyBefore);
  EXPECT_EQ(pixels(plain), before);
}

TEST_F(PictureTest, ANewPageTakesOverTheTextureOfADroppedOneOfItsSize) {
  const auto put = [](int width) { return Service<Pages>().Put(Pixels::Room(width, 2048)).page; };
  // Only identity and ownership are compared, so any shared object will do. The use count at the
  // end shows whether the service still keeps it.
  const auto texture = std::make_shared<int>();
  put(2048)->texture = texture;
  // Pages of other widths push the first one out, yet none of them may take its texture, because
  // the size does not fit.
  for (int width = 2000; width < 2008; ++width) EXPECT_FALSE(put(width)->texture);
  EXPECT_EQ(put(2048)->texture, texture);
  EXPECT_FALSE(put(2048)->texture) << "no two pages may share one";
  for (int width = 2000; width < 2030; ++width) put(width)->texture = std::make_shared<int>();
  EXPECT_EQ(texture.use_count(), 1) << "spares are not kept for ever";
}

TEST_F(PictureTest, AResizedWindowGetsNewPagesEvenAtTheSameSharpness) {
  Write("a.svg", Svg(""));
  const auto picture = Picture::Load("a");
  // Holding the old place also keeps the old page's address from being reused, so unequal pointers
  // do prove a new page.
  const PagePlace before = picture->At();
  picture->Prepare(300, {});  // it is dropped half drawn
  Service<Window>().Resize(1400, 640);
  EXPECT_NE(picture->At().page, before.page) << "textures may be gone with the renderer";
  EXPECT_EQ(ColorAt(picture->At()), "#ff0000ff");
}

TEST_F(PictureTest, BandsJoinWithoutSeams) {
  const std::string svg = R"svg(<svg width="600" height="400" viewBox="10 20 600 400"><defs>
    <radialGradient id="g" gradientUnits="userSpaceOnUse" cx="200" cy="150" r="400">
    <stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#008"/></radialGradient></defs>
    <rect x="10" y="20" width="600" height="400" fill="#f00"/>
    <rect x="50" y="33" width="500" height="350" fill="url(#g)"/></svg>)svg";
  // The same drawing is made once in bands and once in one go. The gradient runs across the
  // borders between bands, where a wrong offset would show as a step in colour.
  const auto raster = std::make_shared<Raster>(svg, Rect{10, 20, 600, 400}, glm::ivec2(600, 400));
  ASSERT_GT(raster->BandCount(), 3);
  Service<Rasterisers>().Order(raster);
  const Pixels banded = raster->Take().value(), whole = Pixels::Draw(svg, 600, 400).value();
  ASSERT_EQ(banded.rgba.size(), whole.rgba.size());
  int largest = 0;
  for (size_t i = 0; i < whole.rgba.size(); ++i) {
    for (const int shift : {0, 8, 16, 24}) {
      // Both bytes are widened to int before the subtraction, so the difference may be negative
      // and does not wrap.
      const int apart = uint8_t(banded.rgba[i] >> shift) - uint8_t(whole.rgba[i] >> shift);
      largest = std::max(largest, std::abs(apart));
    }
  }
  // Small rounding differences are allowed: up to 3 of 255 in a channel.
  EXPECT_LE(largest, 3);
}

TEST_F(PictureTest, ASoftDrawingHasThePixelsThatItStates) {
  Write("a.svg", Svg("<!-- A glow. pixels 6 2 -->"));
  const auto picture = Picture::Load("a");
  // The size stated in the drawing's comment wins over the stretch, which would otherwise ask for
  // 800 x 120. The scale does not matter either, except for the round look, which gets 8 × 10 by 4
  // × 10.
  EXPECT_EQ(PixelSize(picture->StretchedBy({100, 30})), Vector2(6, 2));
  EXPECT_EQ(picture->At(50).uv, picture->At(1).uv);
  EXPECT_EQ(PixelSize(picture->At(10, {.kind = Look::Round})), Vector2(80, 40)) << "for its rim";
}

TEST(Pixels, AreMultipliedByAlphaWithRounding) {
  constexpr uint32_t kOpaque = 0xffff8003;
  for (uint32_t alpha = 0; alpha < 256; ++alpha) {
    Pixels pixels = Pixels::Filled(300, 2, kOpaque);
    // One pixel inside and the very last one are changed, and the other 598 must stay as they are.
    // With alpha 255 the changed ones equal the rest, which makes 600.
    pixels.rgba[10] = pixels.rgba.back() = alpha << 24 | 0xff8003;
    pixels.MultiplyByAlpha();
    // Adding 127 before the division rounds to the nearest value. With alpha 128, the part 0x80
    // gives (16384 + 127) / 255 = 64 and the part 3 gives 511 / 255 = 2.
    const auto times = [&](uint32_t part) { return (part * alpha + 127) / 255; };
    const uint32_t expected = alpha << 24 | times(0xff) << 16 | times(0x80) << 8 | times(3);
    EXPECT_EQ(pixels.rgba[10], expected);
    EXPECT_EQ(pixels.rgba.back(), expected);
    EXPECT_EQ(std::ranges::count(pixels.rgba, kOpaque), alpha == 255 ? 600 : 598);
  }
}

TEST_F(PictureTest, ReportsWhatIsNoPicture) {
  Write("broken.svg", "<svg viewBox=\"0 0 8 8\">\n<path");
  Write("flat.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\"/>");
  Write("text.png", "words");
  EXPECT_FALSE(Picture::Load("broken"));
  EXPECT_FALSE(Picture::Load("flat"));
  EXPECT_FALSE(Picture::Load("text"));
  EXPECT_FALSE(Picture::Load("text")) << "told once";
  const auto errors = TakeErrors();
  ASSERT_EQ(errors.size(), 3u);
  EXPECT_TRUE(errors[0].starts_with("broken.svg, line 2")) << errors[0];
  EXPECT_EQ(errors[1], "flat.svg, line 1: no viewBox");
  EXPECT_EQ(errors[2], "text.png is no picture that can be shown");

  // A name that is not found, or that leads out of the folder, is only a warning, unlike a file
  // that is there but cannot be read.
  EXPECT_FALSE(Picture::Load("missing"));
  EXPECT_FALSE(Picture::Load("../a"));
  EXPECT_EQ(warnings.size(), 2u);
}

TEST_F(PictureTest, TakesDownloadedBytes) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 6, 3, 32, SDL_PIXELFORMAT_RGBA32);
  SDL_FillRect(surface, nullptr, SDL_MapRGBA(surface->format, 0, 128, 255, 255));
  const std::string file = folder.Path() + "/made";
  ASSERT_EQ(IMG_SavePNG(surface, (file + ".png").c_str()), 0);
  ASSERT_EQ(IMG_SaveJPG(surface, (file + ".jpg").c_str(), 100), 0);
  SDL_FreeSurface(surface);
  for (const char* ending : {".png", ".jpg"}) {
    const std::string bytes = Files::Read(file + ending).value();
    const auto picture = Picture::FromBytes(bytes);
    ASSERT_TRUE(picture) << ending;
    EXPECT_EQ(picture->Size(), Vector2(6, 3));
    // Only the red part is compared, since JPEG is lossy and may shift the other channels a
    // little.
    EXPECT_EQ(ColorAt(picture->At()).substr(0, 3), "#00");
    for (const size_t length : {size_t(0), size_t(3), size_t(20), bytes.size() / 2}) {
      Picture::FromBytes(
          std::string_view(bytes).substr(0, length));  // broken off: any answer, no crash
    }
  }
  TakeErrors();

  std::string huge = Files::Read(file + ".png").value();
  // A PNG keeps its width in four big-endian bytes at offsets 16 to 19, behind the signature and
  // the head of the first chunk, so this byte counts in steps of 256.
  huge[18] = '\x7f';  // states a width of 32512
  EXPECT_FALSE(Picture::FromBytes(huge));
  EXPECT_FALSE(Picture::FromBytes("GIF89a"));
  EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(PictureTest, AtlasesNameThem) {
  Write("a.svg", Svg("<!-- nine 1 1 1 1 -->"));
  Write("List.atlas.xml", R"(<atlas>
    <sprite name="whole|again" file="a"/>
    <sprite name="part" file="a" part="0,2,4,2" size="8,4" nine="2,0,2,0"/>
    <sprite name="lost" file="nowhere"/>
    <sprite name="whole" file="a" size="wide"/>
  </atlas>)");
  // Files in a folder named after the atlas add to it. A name already taken is reported, but the
  // other names of the same sprite are still added, as flag is here.
  Write("List/guild.atlas.xml", R"(<atlas><sprite name="flag|part" file="a"/></atlas>)");
  const Ref<Atlas> atlas = Atlas::Load("List");
  ASSERT_TRUE(atlas);
  EXPECT_EQ(TakeErrors(),
            (std::vector<std::string>{"List.atlas.xml, line 5: size is wrong",
                                      "List.atlas.xml, line 5: there is another whole",
                                      "List/guild.atlas.xml, line 1: there is another part"}));
  EXPECT_EQ(atlas->Names(), (std::vector<std::string>{"again", "flag", "lost", "part", "whole"}));
  EXPECT_EQ(atlas->Find("whole")->picture, atlas->Find("again")->picture);
  EXPECT_EQ(atlas->Find("whole")->borders.left, 1);
  const AtlasSprite* part = atlas->Find("part");
  // The part is given in pixels from the top left but kept as fractions from the bottom left: 4 of
  // 8 is 0.5 wide, and rows 2 to 4 of 4 are the lower half, so y is 0.
  EXPECT_EQ(part->part, (Rect{0, 0, 0.5f, 0.5f}));
  EXPECT_EQ(part->size, Vector2(8, 4));
  EXPECT_EQ(part->borders.right, 2);
  // A sprite whose file is missing keeps its name, so Has and Find differ for it.
  EXPECT_TRUE(atlas->Has("lost"));
  EXPECT_FALSE(atlas->Find("lost"));
  EXPECT_FALSE(atlas->Find("unknown"));

  const Ref<Atlas> grey = atlas->With({.kind = Look::Grey});
  EXPECT_EQ(grey, atlas->With({.kind = Look::Grey}));
  EXPECT_NE(grey, atlas);
  // The variant shares the sprite entries with its original and is made once for each look.
  // Releasing it leaves the original loaded.
  EXPECT_EQ(grey->Find("whole"), atlas->Find("whole"));
  grey->Release();
  EXPECT_FALSE(grey);
  EXPECT_EQ(Atlas::Load("List"), atlas);
  EXPECT_FALSE(Atlas::Load("Nothing"));
}

TEST_F(PictureTest, AStretchedDrawingGetsPixelsForEachAxisAndNoMoreThanTheWindowHas) {
  Write("plain.svg", Svg(""));
  Write("lined.svg", Svg(R"(<path stroke="#000" d="M10 20H18"/>)"));
  const auto plain = Picture::Load("plain"), lined = Picture::Load("lined");
  const PagePlace bar = plain->StretchedBy({50, 2});
  EXPECT_EQ(PixelSize(bar), Vector2(400, 8));
  PagePlace rightEnd = bar;
  // ColorAt reads the middle of a place, so moving the place by 0.49 of its width reads at 0.99,
  // close to the right end.
  rightEnd.uv.x += bar.uv.width * 0.49f;
  EXPECT_EQ(ColorAt(rightEnd), "#ff0000ff") << "the drawing fills it";
  EXPECT_EQ(PixelSize(plain->StretchedBy({400, 600})), Window::kDesign);
  // A drawing with strokes is scaled evenly by the larger factor, here 5, since uneven scaling
  // would distort its lines. At the limit it keeps its shape as well: 1136 wide gives 1136 × 4 / 8
  // = 568.
  EXPECT_EQ(PixelSize(lined->StretchedBy({5, 2})), Vector2(40, 20)) << "lines keep their width";
  EXPECT_EQ(PixelSize(lined->StretchedBy({400, 600})), Vector2(1136, 568));
}

}  // namespace
}  // namespace engine
