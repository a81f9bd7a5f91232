/*
 * Builds sprite geometry on its own and compares it with quads written as text. Build collects the
 * corners of a shape, Show turns each four of them into one line of positions and texture
 * coordinates, and a table pairs shapes and frames with the lines expected. Further tests look at
 * the alpha of the corners, at a sprite without size and at polygon widths. The expected texts
 * rest on the rounding in Number and on the order in which corners are made.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/widgets/SpriteShape.h"

namespace engine {
namespace {

using Corners = std::vector<DrawList::Corner>;

/// A widget of 100 x 60 whose picture of 40 x 40 units fills its page, with borders of 10.
SpriteFrame Frame() {
  // The borders of 10 are a quarter of the picture's 40, hence the inner edges at 0.25 and 0.75,
  // and 20 x 20 remains for the middle as a tile.
  return {.low = {0, 0},
          .high = {100, 60},
          .innerLow = Vector2(0.25f),
          .innerHigh = Vector2(0.75f),
          .left = 10,
          .bottom = 10,
          .right = 10,
          .top = 10,
          .tile = {20, 20}};
}
SpriteFrame WithoutBorder() { return {.low = {0, 0}, .high = {100, 60}, .tile = {40, 40}}; }

std::string Number(float value) {
  std::ostringstream out;
  // Adding 0 turns a negative zero into a plain one, so that -0.0001 prints as 0 and not as -0.
  out << std::round(value * 1000) / 1000 + 0.0f;
  return out.str();
}
std::string Pair(Vector2 value) { return Number(value.x) + "," + Number(value.y); }

/// Each quad as "low high: uv low, uv high", or corner by corner when it is no upright rectangle.
std::vector<std::string> Show(const Corners& corners) {
  std::vector<std::string> quads;
  // Takes the corners by fours; a remainder of fewer than four is left out.
  for (size_t i = 0; i + 3 < corners.size(); i += 4) {
    const auto* c = &corners[i];
    // Expects the order lower left, upper left, upper right, lower right, so c[0] and c[2] are
    // opposite corners. A triangle comes as a quad with one corner doubled and fails this test.
    const bool isUpright = c[0].at.x == c[1].at.x && c[1].at.y == c[2].at.y &&
                           c[2].at.x == c[3].at.x && c[3].at.y == c[0].at.y;
    if (isUpright) {
      quads.push_back(Pair(c[0].at) + " " + Pair(c[2].at) + ": " + Pair(c[0].uv) + " " +
                      Pair(c[2].uv));
      continue;
    }
    std::string& text = quads.emplace_back();
    for (int k = 0; k < 4; ++k) text += Pair(c[k].at) + (k < 3 ? " " : ":");
    for (int k = 0; k < 4; ++k) text += " " + Pair(c[k].uv);
  }
  return quads;
}

Corners Build(const SpriteShape& shape, const SpriteFrame& frame) {
  Corners corners;
  shape.Build(frame, corners);
  return corners;
}

struct Case {
  std::string name;
  SpriteShape shape;
  SpriteFrame frame;
  std::vector<std::string> quads;
};

TEST(SpriteShape, MakesTheseQuads) {
  using enum SpriteType;
  const std::string whole = "0,0 100,60: 0,0 1,1";
  // The nine regions column by column from the left, each column from the bottom up; the middle
  // one has index 4.
  const std::vector<std::string> nine = {
      "0,0 10,10: 0,0 0.25,0.25",         "0,10 10,50: 0,0.25 0.25,0.75",
      "0,50 10,60: 0,0.75 0.25,1",        "10,0 90,10: 0.25,0 0.75,0.25",
      "10,10 90,50: 0.25,0.25 0.75,0.75", "10,50 90,60: 0.25,0.75 0.75,1",
      "90,0 100,10: 0.75,0 1,0.25",       "90,10 100,50: 0.75,0.25 1,0.75",
      "90,50 100,60: 0.75,0.75 1,1"};
  auto ring = nine;
  ring.erase(ring.begin() + 4);
  SpriteFrame wideLeft = Frame();
  // A left border of 20 is half of the picture's 40, so the inner edge moves to 0.5. Flipped, it
  // lies on the right from 80 to 100.
  wideLeft.left = 20;
  wideLeft.innerLow.x = 0.5f;
  SpriteFrame tiny = Frame();
  tiny.tile = {1.5f, 20};

  // Tiled steps by the tile plus the offset: with 40 + 30 the second tile starts at 70, has room
  // for 30 and ends at u 30 / 40 = 0.75, and a second row at 70 would lie above the height of 60.
  // With an offset of -40 the step is 0, so one tile is made and no more. The clock starts at the
  // top and takes the left side first; an eighth ends exactly in the corner, although the sides
  // are 100 and 60 long.
  const std::vector<Case> cases = {
      {"simple", {}, Frame(), {whole}},
      {"simple, flipped", {.flip = Flip::Both}, Frame(), {"0,0 100,60: 1,1 0,0"}},
      {"sliced", {.type = Sliced}, Frame(), nine},
      {"sliced without centre", {.type = Sliced, .center = RegionType::Invisible}, Frame(), ring},
      {"sliced without border", {.type = Sliced}, WithoutBorder(), {whole}},
      {"sliced and flipped: the wide border changes sides",
       {.type = Sliced, .flip = Flip::Horizontally, .center = RegionType::Invisible},
       wideLeft,
       {"0,0 10,10: 1,0 0.75,0.25", "0,10 10,50: 1,0.25 0.75,0.75", "0,50 10,60: 1,0.75 0.75,1",
        "10,0 80,10: 0.75,0 0.5,0.25", "10,50 80,60: 0.75,0.75 0.5,1", "80,0 100,10: 0.5,0 0,0.25",
        "80,10 100,50: 0.5,0.25 0,0.75", "80,50 100,60: 0.5,0.75 0,1"}},
      {"a way for each region",
       {.type = Advanced,
        .center = RegionType::Invisible,
        .left = RegionType::Tiled,
        .right = RegionType::Invisible,
        .bottom = RegionType::Invisible},
       Frame(),
       {nine[0], "0,10 10,30: 0,0.25 0.25,0.75", "0,30 10,50: 0,0.25 0.25,0.75", nine[2], nine[5],
        nine[6], nine[8]}},
      {"tiles, the last ones clipped",
       {.type = Tiled},
       WithoutBorder(),
       {"0,0 40,40: 0,0 1,1", "40,0 80,40: 0,0 1,1", "80,0 100,40: 0,0 0.5,1",
        "0,40 40,60: 0,0 1,0.5", "40,40 80,60: 0,0 1,0.5", "80,40 100,60: 0,0 0.5,0.5"}},
      {"tiles with a gap",
       {.type = Tiled, .tiledOffset = {30, 30}},
       WithoutBorder(),
       {"0,0 40,40: 0,0 1,1", "70,0 100,40: 0,0 0.75,1"}},
      {"tiles below two units", {.type = Tiled}, tiny, {}},
      {"tiles that never advance",
       {.type = Tiled, .tiledOffset = {-40, -40}},
       WithoutBorder(),
       {"0,0 40,40: 0,0 1,1"}},
      {"mirrored",
       {.type = Mirrored, .tiledOffset = {0.5f, 0.5f}},
       WithoutBorder(),
       {"0,0 40,40: 0,0 1,1", "40,0 80,40: 1,0 0,1", "80,0 100,40: 0,0 0.5,1",
        "0,40 40,60: 0,0.5 1,0", "40,40 80,60: 1,0.5 0,0", "80,40 100,60: 0,0.5 0.5,0"}},
      {"cut whole", {.type = Cuted}, Frame(), {whole}},
      {"cut to the upper half of the middle",
       {.type = Cuted,
        .leftBottomAlpha = 0.5f,
        .leftTopAlpha = 1,
        .rightTopAlpha = 0.5f,
        .rightBottomAlpha = 0},
       Frame(),
       {"25,30 75,60: 0.25,0.5 0.75,1"}},
      {"polygon without a cut", {.type = Polygon}, Frame(), {whole}},
      {"polygon",
       {.type = Polygon, .tiledOffset = {20, 0}},
       Frame(),
       {"0,20 0,20 20,20 20,0: 0,0.2 0,0.2 0.2,0.2 0.2,0", "0,20 20,40: 0,0.2 0.2,0.8",
        "0,40 0,40 20,60 20,40: 0,0.8 0,0.8 0.2,1 0.2,0.8", "20,0 80,20: 0.2,0 0.8,0.2",
        "20,20 80,40: 0.2,0.2 0.8,0.8", "20,40 80,60: 0.2,0.8 0.8,1",
        "80,0 80,20 100,20 100,20: 0.8,0 0.8,0.2 1,0.2 1,0.2", "80,20 100,40: 0.8,0.2 1,0.8",
        "80,40 80,60 80,60 100,40: 0.8,0.8 0.8,1 0.8,1 1,0.8"}},
      {"bar",
       {.type = Filled, .fillDirection = FillDirection::Horizontal, .fillAmount = 0.25f},
       Frame(),
       {"0,0 25,60: 0,0 0.25,1"}},
      {"bar from the right",
       {.type = Filled,
        .fillDirection = FillDirection::Horizontal,
        .fillAmount = 0.5f,
        .invert = true},
       Frame(),
       {"50,0 100,60: 0.5,0 1,1"}},
      {"bar from below",
       {.type = Filled, .fillDirection = FillDirection::Vertical, .fillAmount = 0.5f},
       Frame(),
       {"0,0 100,30: 0,0 1,0.5"}},
      {"nothing filled", {.type = Filled, .fillAmount = 0.0009f}, Frame(), {}},
      {"clock, full", {.type = Filled}, Frame(), {whole}},
      {"clock, a quarter",
       {.type = Filled, .fillAmount = 0.25f},
       Frame(),
       {"0,30 50,60: 0,0.5 0.5,1"}},
      {"clock, an eighth",
       {.type = Filled, .fillAmount = 0.125f},
       Frame(),
       {"0,60 0,60 50,60 50,30: 0,1 0,1 0.5,1 0.5,0.5"}},
      {"fan, a quarter",
       {.type = Filled, .fillDirection = FillDirection::Radial90, .fillAmount = 0.5f},
       Frame(),
       {"0,0 100,60 100,60 100,0: 0,0 1,1 1,1 1,0"}},
      {"half clock",
       {.type = Filled, .fillDirection = FillDirection::Radial180, .fillAmount = 0.5f},
       Frame(),
       {"0,0 50,60: 0,0 0.5,1"}},
      {"sliced bar",
       {.type = Sliced,
        .fillDirection = FillDirection::Horizontal,
        .fillAmount = 0.5f,
        .slicedFilled = true},
       Frame(),
       {nine[0], nine[1], nine[2], "10,0 50,10: 0.25,0 0.5,0.25", "10,10 50,50: 0.25,0.25 0.5,0.75",
        "10,50 50,60: 0.25,0.75 0.5,1", "50,0 50,10: -0.25,0 -0.25,0.25",
        "50,10 50,50: -0.25,0.25 -0.25,0.75", "50,50 50,60: -0.25,0.75 -0.25,1"}},
  };
  // In the last case the fill ends at x 50: the middle is cut there at u 0.25 + 40 / 80 x 0.5 =
  // 0.5, and the three right-hand quads shrink to no width, so their u shows nowhere.
  for (const Case& one : cases) {
    EXPECT_THAT(Show(Build(one.shape, one.frame)), testing::ElementsAreArray(one.quads))
        << one.name;
  }
}

/// The alphas found at each place of the sprite.
std::map<std::string, int> Alphas(const Corners& corners) {
  std::map<std::string, int> alphas;
  // Corners that neighbouring quads share fall on one entry, and the last one counts.
  for (const auto& corner : corners) alphas[Pair(corner.at)] = corner.a;
  return alphas;
}

TEST(SpriteShape, GivesEachCornerItsAlpha) {
  // An alpha of 0.5 becomes 127.5 and rounds to 128; 2 is limited to 255.
  SpriteShape shape{.type = SpriteType::Alphaed,
                    .flip = Flip::Both,
                    .leftBottomAlpha = 0,
                    .leftTopAlpha = 0.5f,
                    .rightTopAlpha = 1,
                    .rightBottomAlpha = 2};
  const std::map<std::string, int> corners = {
      {"0,0", 0}, {"0,60", 128}, {"100,0", 255}, {"100,60", 255}};
  EXPECT_EQ(Alphas(Build(shape, Frame())), corners);
  EXPECT_EQ(Show(Build(shape, Frame())), Show(Build({}, Frame()))) << "is never flipped";

  shape.type = SpriteType::SlicedAlphaed;
  EXPECT_EQ(Alphas(Build(shape, WithoutBorder())), corners) << "without a border it is the same";
  shape.rightBottomAlpha = 0.5f;
  const auto sliced = Alphas(Build(shape, Frame()));
  EXPECT_EQ(sliced.size(), 16u);
  // 0.1 x 0.5 x 255 = 12.75 gives 13; on the left side, at 50 of 60, 106.25 gives 106.
  EXPECT_EQ(sliced.at("10,0"), 13) << "a tenth of the way to 0.5";
  EXPECT_EQ(sliced.at("0,50"), 106);
  EXPECT_EQ(sliced.at("100,60"), 255);

  shape.slicedAlphaSide = true;
  shape.slicedLeftAlpha = shape.slicedRightAlpha = 0;
  const Corners side = Build(shape, Frame());
  // Twelve quads where plain slicing has nine. The alpha is 1 at x 50 and falls evenly to 0 at
  // both sides, so x 10 has 0.2 x 255 = 51.
  EXPECT_EQ(side.size(), 48u);
  for (const auto& corner : side) {
    EXPECT_EQ(corner.a, int(std::nearbyint((1 - std::abs(corner.at.x - 50) / 50) * 255)))
        << Pair(corner.at);
  }
}

TEST(SpriteShape, StaysFiniteWithoutSize) {
  // Width and height are 0 while a border remains, so a division by the size would give infinity
  // or NaN.
  const SpriteFrame flat = {.left = 4, .tile = {20, 20}};
  for (int type = 0; type < 10; ++type) {
    for (bool variant : {false, true}) {
      const SpriteShape shape{.type = SpriteType(type),
                              .fillAmount = 0.3f,
                              .slicedFilled = variant,
                              .slicedAlphaSide = variant,
                              .tiledOffset = {3, 3}};
      for (const auto& corner : Build(shape, flat)) {
        // One infinite or undefined addend makes the sum not finite, so a single test covers all
        // four.
        EXPECT_TRUE(std::isfinite(corner.at.x + corner.at.y + corner.uv.x + corner.uv.y)) << type;
      }
    }
  }
}

TEST(SpriteShape, CutsPolygonWidthsToWholeNumbers) {
  SpriteShape shape;
  // The width has no field of its own but lives in tiledOffset.x, which Tiled reads as its gap;
  // the fraction is dropped on reading.
  shape.SetPolygonWidth(7);
  EXPECT_EQ(shape.PolygonWidth(), 7);
  shape.tiledOffset.x = 7.9f;
  EXPECT_EQ(shape.PolygonWidth(), 7);
  shape.tiledOffset.x = INFINITY;
  // C++ leaves the conversion of infinity to int undefined, so it needs a fixed answer.
  EXPECT_EQ(shape.PolygonWidth(), std::numeric_limits<int>::min());
}

}  // namespace
}  // namespace engine
