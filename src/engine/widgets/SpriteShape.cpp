/*
 * Turns a sprite's frame and settings into quads, four corners each, appended to the caller's
 * list. Build makes a short-lived Quads and picks one of its methods by type. The simple, sliced
 * and tiled kinds lay out rectangles directly; bars and clocks first cut the filled part out; the
 * alpha kinds go over the corners they have just added and tint them again. The order of corners
 * set by Add matters throughout, since later steps find corners by index.
 */
#include "engine/widgets/SpriteShape.h"

namespace engine {
namespace {

using Corner = DrawList::Corner;

// A fill below this draws nothing at all, both for a whole bar and for one piece of a clock.
constexpr float nothingFilled = 0.001f;

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

/// A fraction that stays finite over a width of 0.
float Fraction(float part, float whole) { return whole == 0 ? 0 : part / whole; }

bool IsFlippedX(Flip flip) { return flip == Flip::Horizontally || flip == Flip::Both; }
bool IsFlippedY(Flip flip) { return flip == Flip::Vertically || flip == Flip::Both; }

/// Writes one sprite's quads.
class Quads {
 public:
  Quads(const SpriteShape& shape, const SpriteFrame& frame, std::vector<Corner>& out)
      : shape(shape), frame(frame), out(out), ink(DrawList::MakeCorner({}, {}, frame.color)) {
    // Flipping swaps texture coordinates only. Positions stay as they are, so low remains the
    // lower left corner of each quad.
    uvLow = frame.outerLow;
    uvHigh = frame.outerHigh;
    if (IsFlippedX(shape.flip)) std::swap(uvLow.x, uvHigh.x);
    if (IsFlippedY(shape.flip)) std::swap(uvLow.y, uvHigh.y);
  }

  void Simple() { Add(frame.low, frame.high, uvLow, uvHigh); }

  void Sliced() {
    if (!frame.HasBorder()) return Simple();
    MakeGrid();
    ForCells([&](int i, int j) { AddCell(i, j); });
  }

  void SlicedFilled() {
    if (shape.fillAmount < nothingFilled) return;
    if (!frame.HasBorder()) return Filled();
    MakeGrid();
    // From here on each cell is clamped to the filled rectangle. With a fill of 0.4 on a width of
    // 100 and borders of 10, the middle column from 10 to 90 ends at 40 and shows (40 - 10) / 80 =
    // 0.375 of its texture; the right column collapses to x = 40.
    const auto [filledFrom, filledTo] = FilledPart();
    const Vector2 size = frame.high - frame.low;
    const Vector2 low = frame.low + size * filledFrom, high = frame.low + size * filledTo;
    // Cells outside become empty quads, so that the count of corners never changes.
    ForCells([&](int i, int j) {
      const Vector2 from{x[i], y[j]}, to{x[i + 1], y[j + 1]};
      const Vector2 a = glm::max(glm::min(from, high), low), b = glm::max(glm::min(to, high), low);
      const Vector2 uvFrom{u[i], v[j]}, uvWay = Vector2{u[i + 1], v[j + 1]} - uvFrom;
      const auto uvAt = [&](Vector2 at) {
        return uvFrom + uvWay * Vector2{Fraction(at.x - from.x, to.x - from.x),
                                        Fraction(at.y - from.y, to.y - from.y)};
      };
      Add(a, b, uvAt(a), uvAt(b));
    });
  }

  void Tiled() {
    // Tiny tiles would need a huge number of quads, so nothing is drawn below 2 units either way.
    if (frame.tile.x < 2 || frame.tile.y < 2) return;
    Vector2 from = frame.innerLow, to = frame.innerHigh;
    if (IsFlippedX(shape.flip)) std::swap(from.x, to.x);
    if (IsFlippedY(shape.flip)) std::swap(from.y, to.y);
    // Only the inside of the borders repeats. The tile offset widens the step but not the tile,
    // which leaves gaps when it is positive: tiles of 30 with an offset of 10 start at 0, 40 and
    // 80.
    AddTiles(frame.low, frame.high, from, to, frame.tile, frame.tile + shape.tiledOffset);
  }

  void Mirrored() {
    if (frame.tile.x <= 0 || frame.tile.y <= 0) return;
    // Half a unit of overlap hides the seams.
    const Vector2 step = frame.tile + shape.tiledOffset - 0.5f;
    ForTiles(frame.low, frame.high, frame.tile, step,
             [&](Vector2 low, Vector2 high, Vector2 shown, int row, int column) {
               Vector2 from = frame.innerLow;
               Vector2 to = from + shown * (frame.innerHigh - from);
               // Odd columns and rows run backwards, so that full neighbours meet at the same edge
               // of the picture.
               if (column % 2 != 0) std::swap(from.x, to.x);
               if (row % 2 != 0) std::swap(from.y, to.y);
               Add(low, high, from, to);
             });
  }

  void Filled() {
    const float amount = shape.fillAmount;
    if (amount < nothingFilled) return;
    const auto [from, to] = FilledPart();
    const Piece whole = Piece{frame.low, frame.high, uvLow, uvHigh}.Part(from, to);
    // A full clock needs no cutting, and a bar has already been cut to length by FilledPart.
    if (!IsRadial() || amount >= 1) return AddPiece(whole);
    switch (shape.fillDirection) {
      case FillDirection::Radial90:
        return AddCut(whole, amount, shape.invert, 0);
      case FillDirection::Radial180:
        // Both halves turn about the middle of the lower edge: corner 3 of the left half, corner 0
        // of the right one. At 0.75 the left half is full and the right one gets 0.5; inverted, it
        // is the other way round.
        for (int half = 0; half < 2; ++half) {
          const float fill = Clamp01(amount * 2 - float(shape.invert ? 1 - half : half));
          AddCut(whole.Part({half * 0.5f, 0}, {half * 0.5f + 0.5f, 1}), fill, !shape.invert,
                 (half + 3) % 4);
        }
        return;
      default:
        // Quarters go lower left, upper left, upper right, lower right, and each turns about the
        // corner that lies at the centre. At 0.6, which is 2.4 quarters, the upper left and lower
        // left are full, the lower right gets 0.4 and the upper right none. Inverted, filling
        // starts at the upper right.
        for (int quarter = 0; quarter < 4; ++quarter) {
          const Vector2 from{quarter < 2 ? 0 : 0.5f, quarter == 1 || quarter == 2 ? 0.5f : 0};
          const int corner = (quarter + 2) % 4;
          const float fill = Clamp01(amount * 4 - float(shape.invert ? corner : 3 - corner));
          AddCut(whole.Part(from, from + 0.5f), fill, shape.invert, corner);
        }
    }
  }

  void Advanced() {
    if (!frame.HasBorder()) return Simple();
    MakeGrid();
    // At least 1 unit, so that the tiling always moves on and the number of tiles stays bounded.
    const Vector2 tile = glm::max(frame.tile, Vector2(1));
    // The first index is the column from the left, the second the row from below. Corners are
    // always drawn as plain cells; a region that is neither Sliced nor Tiled is left out.
    const RegionType regions[3][3] = {{RegionType::Sliced, shape.left, RegionType::Sliced},
                                      {shape.bottom, shape.center, shape.top},
                                      {RegionType::Sliced, shape.right, RegionType::Sliced}};
    for (int i = 0; i < 3; ++i) {
      for (int j = 0; j < 3; ++j) {
        if (regions[i][j] == RegionType::Sliced) AddCell(i, j);
        if (regions[i][j] != RegionType::Tiled) continue;
        // Edges repeat along their own direction only.
        const Vector2 low{x[i], y[j]}, high{x[i + 1], y[j + 1]};
        const Vector2 size{i == 1 ? tile.x : high.x - low.x, j == 1 ? tile.y : high.y - low.y};
        AddTiles(low, high, {u[i], v[j]}, {u[i + 1], v[j + 1]}, size, size);
      }
    }
  }

  void Alphaed() {
    const Vector2 low = frame.low, high = frame.high, from = frame.outerLow, to = frame.outerHigh;
    Put(low, from, shape.leftBottomAlpha);
    Put({low.x, high.y}, {from.x, to.y}, shape.leftTopAlpha);
    Put(high, to, shape.rightTopAlpha);
    Put({high.x, low.y}, {to.x, from.y}, shape.rightBottomAlpha);
  }

  void SlicedAlphaed() {
    if (!frame.HasBorder()) return Alphaed();
    MakeGrid();
    // The list may already hold other corners; only those added from here on are tinted.
    const size_t first = out.size();
    ForCells([&](int i, int j) { AddCell(i, j); });
    const Vector2 low = frame.low, high = frame.high;
    // The four alphas are taken as heights above the sprite's corners, and each half of the
    // rectangle is a plane through three of them. Between alpha 0 at the lower left and 1 at both
    // right corners, a point a quarter of the way along the lower edge gets 0.25.
    const Vector3 a{low, shape.leftBottomAlpha}, b{low.x, high.y, shape.leftTopAlpha},
        c{high, shape.rightTopAlpha}, d{high.x, low.y, shape.rightBottomAlpha};
    const float slope = Fraction(high.y - low.y, high.x - low.x);
    for (Corner& corner : std::span(out).subspan(first)) {
      const bool isRight = slope * corner.at.x > corner.at.y;
      Tint(corner, isRight ? PlaneHeight(a, d, c, corner.at) : PlaneHeight(a, b, c, corner.at));
    }
  }

  void SlicedAlphaedSide() {
    MakeGrid();
    const size_t first = out.size();
    // Alpha is set per corner, so the middle column is split in two. Without that no corner would
    // lie inside it to take an alpha near the center value.
    const float middle = (x[1] + x[2]) / 2, uMiddle = (u[1] + u[2]) / 2;
    ForCells([&](int i, int j) {
      if (i != 1) return AddCell(i, j);
      Add({x[1], y[j]}, {middle, y[j + 1]}, {u[1], v[j]}, {uMiddle, v[j + 1]});
      Add({middle, y[j]}, {x[2], y[j + 1]}, {uMiddle, v[j]}, {u[2], v[j + 1]});
    });
    const float center = (frame.low.x + frame.high.x) / 2, half = center - frame.low.x;
    for (Corner& corner : std::span(out).subspan(first)) {
      // Runs from -1 at the left edge through 0 at the centre to 1 at the right. On a width of
      // 100, x = 25 gives -0.5, so a left alpha of 0 and a center alpha of 1 make 0.5.
      const float way = Fraction(corner.at.x - center, half);
      const float end = way < 0 ? shape.slicedLeftAlpha : shape.slicedRightAlpha;
      Tint(corner, shape.slicedCenterAlpha + (end - shape.slicedCenterAlpha) * std::abs(way));
    }
  }

  void Cuted() {
    // Here the alpha fields say how far each side reaches from the middle: leftBottomAlpha for
    // left, rightBottomAlpha for bottom, rightTopAlpha for right, leftTopAlpha for top. On a width
    // of 100, 0.5 for left puts that side at 25. Texture coordinates are cut alike, so the picture
    // is cropped, not squeezed.
    const Vector2 toLow{-shape.leftBottomAlpha, -shape.rightBottomAlpha};
    const Vector2 toHigh{shape.rightTopAlpha, shape.leftTopAlpha};
    const auto cut = [&](Vector2 low, Vector2 high, Vector2 way) {
      return (low + high) / 2.0f + way * (high - low) / 2.0f;
    };
    Add(cut(frame.low, frame.high, toLow), cut(frame.low, frame.high, toHigh),
        cut(frame.outerLow, frame.outerHigh, toLow), cut(frame.outerLow, frame.outerHigh, toHigh));
  }

  void Polygon() {
    const Vector2 size = frame.high - frame.low;
    if (shape.tiledOffset.x <= 0) return Simple();
    // At most half of the shorter side, so the grid lines can't cross: an offset of 15 on 60 by 20
    // is cut to 10.
    const float cut = std::min({shape.tiledOffset.x, size.x / 2, size.y / 2});
    // The same inset for u and v, so that the cut follows the picture's width.
    SetGrid(cut, cut, cut, cut, uvLow, uvHigh,
            Vector2(Fraction((uvHigh.x - uvLow.x) * cut, size.x)));
    // The corner cells are triangles: quads with one corner put where a neighbour is.
    const auto addCorner = [&](int i, int j, size_t gone, size_t neighbour) {
      // An index rather than a reference, because AddCell may make the vector reallocate.
      const size_t first = out.size();
      AddCell(i, j);
      out[first + gone] = out[first + neighbour];
    };
    addCorner(0, 0, 0, 1);
    AddCell(0, 1);
    addCorner(0, 2, 1, 0);
    for (int j = 0; j < 3; ++j) AddCell(1, j);
    addCorner(2, 0, 3, 2);
    AddCell(2, 1);
    addCorner(2, 2, 2, 1);
  }

 private:
  void Put(Vector2 at, Vector2 uv) {
    Corner corner = ink;
    corner.at = at;
    corner.uv = uv;
    out.push_back(corner);
  }
  void Put(Vector2 at, Vector2 uv, float alpha) {
    Put(at, uv);
    Tint(out.back(), alpha);
  }
  void Tint(Corner& corner, float alpha) const {
    // The corner is made anew from the frame's color, so tinting twice doesn't multiply twice: 0.5
    // on a color of alpha 0.8 gives 0.4 each time.
    corner =
        DrawList::MakeCorner(corner.at, corner.uv, frame.color.WithAlpha(alpha * frame.color.a));
  }

  // Corner order is lower left, upper left, upper right, lower right. Polygon, AddCut and Cut
  // index by it.
  void Add(Vector2 low, Vector2 high, Vector2 uvFrom, Vector2 uvTo) {
    Put(low, uvFrom);
    Put({low.x, high.y}, {uvFrom.x, uvTo.y});
    Put(high, uvTo);
    Put({high.x, low.y}, {uvTo.x, uvFrom.y});
  }

  // --- The grid of a sliced sprite: nine cells between four lines each way

  void MakeGrid() {
    const bool flipX = IsFlippedX(shape.flip), flipY = IsFlippedY(shape.flip);
    // In a flipped sprite the right border is seen on the left, so widths and inner texture lines
    // are exchanged together. The inset of zero is only a filler; the inner lines are set just
    // below.
    SetGrid(flipX ? frame.right : frame.left, flipY ? frame.top : frame.bottom,
            flipX ? frame.left : frame.right, flipY ? frame.bottom : frame.top, uvLow, uvHigh, {});
    u[1] = flipX ? frame.innerHigh.x : frame.innerLow.x;
    u[2] = flipX ? frame.innerLow.x : frame.innerHigh.x;
    v[1] = flipY ? frame.innerHigh.y : frame.innerLow.y;
    v[2] = flipY ? frame.innerLow.y : frame.innerHigh.y;
  }
  void SetGrid(float left, float bottom, float right, float top, Vector2 uvFrom, Vector2 uvTo,
               Vector2 inset) {
    // The lines stay in order only while opposite borders fit into the size.
    x = {frame.low.x, frame.low.x + left, frame.high.x - right, frame.high.x};
    y = {frame.low.y, frame.low.y + bottom, frame.high.y - top, frame.high.y};
    u = {uvFrom.x, uvFrom.x + inset.x, uvTo.x - inset.x, uvTo.x};
    v = {uvFrom.y, uvFrom.y + inset.y, uvTo.y - inset.y, uvTo.y};
  }
  void AddCell(int i, int j) {
    Add({x[i], y[j]}, {x[i + 1], y[j + 1]}, {u[i], v[j]}, {u[i + 1], v[j + 1]});
  }
  void ForCells(auto&& visit) const {
    for (int i = 0; i < 3; ++i) {
      for (int j = 0; j < 3; ++j) {
        if (i != 1 || j != 1 || shape.center != RegionType::Invisible) visit(i, j);
      }
    }
  }

  // --- Tiles: rows from below, each from the left; the last ones are clipped

  /// `visit` hears how much of the tile is shown, each way.
  static void ForTiles(Vector2 low, Vector2 high, Vector2 tile, Vector2 step, auto&& visit) {
    Vector2 at = low;
    for (int row = 0; at.y < high.y; at.y += step.y, ++row) {
      at.x = low.x;
      for (int column = 0; at.x < high.x; at.x += step.x, ++column) {
        // A tile of 30 that starts at 80 in a width of 100 ends at 100 and shows 20 / 30 of
        // itself.
        visit(at, glm::min(at + tile, high), glm::min((high - at) / tile, 1.0f), row, column);
        // A step that doesn't move forward would loop forever, so it draws one tile and stops.
        if (step.x <= 0) break;
      }
      if (step.y <= 0) break;
    }
  }
  void AddTiles(Vector2 low, Vector2 high, Vector2 uvFrom, Vector2 uvTo, Vector2 tile,
                Vector2 step) {
    ForTiles(low, high, tile, step, [&](Vector2 from, Vector2 to, Vector2 shown, int, int) {
      Add(from, to, uvFrom, uvFrom + shown * (uvTo - uvFrom));
    });
  }

  // --- Bars, and pieces of a clock

  bool IsRadial() const { return shape.fillDirection >= FillDirection::Radial90; }

  /// The fractions between which a bar is filled; all of it for a clock.
  std::pair<Vector2, Vector2> FilledPart() const {
    Vector2 from(0), to(1);
    // Relies on the radial directions coming last in the enum.
    if (IsRadial()) return {from, to};
    // A fill of 0.3 covers 0 to 0.3, or 0.7 to 1 when inverted.
    const int axis = shape.fillDirection == FillDirection::Horizontal ? 0 : 1;
    (shape.invert ? from : to)[axis] = shape.invert ? 1 - shape.fillAmount : shape.fillAmount;
    return {from, to};
  }

  struct Piece {
    Vector2 low, high, uvLow, uvHigh;
    Piece Part(Vector2 from, Vector2 to) const {
      const Vector2 size = high - low, uvSize = uvHigh - uvLow;
      return {low + size * from, low + size * to, uvLow + uvSize * from, uvLow + uvSize * to};
    }
  };
  void AddPiece(const Piece& piece) { Add(piece.low, piece.high, piece.uvLow, piece.uvHigh); }
  /// A piece of a clock face that is centred on one of its corners.
  void AddCut(const Piece& piece, float fill, bool invert, int corner) {
    if (fill < nothingFilled) return;
    AddPiece(piece);
    // Tells from which axis the hand starts. Neighbouring corners are mirror images, so an odd
    // corner turns the answer round, and the pieces of one clock all sweep the same way.
    const bool isBackward = invert != (corner % 2 != 0);
    if (fill > 0.999f && !isBackward) return;
    const float angle = (isBackward ? 1 - fill : fill) * 1.5707964f;
    // The quad that AddPiece has just added. Positions and texture coordinates are cut by the same
    // fractions, which keeps the picture undistorted.
    const std::span<Corner> quad = std::span(out).last(4);
    for (Vector2 Corner::*part : {&Corner::at, &Corner::uv}) {
      Cut(quad, part, std::cos(angle), std::sin(angle), isBackward, invert, corner);
    }
  }
  /// Moves the corners of a quad onto the hand of the clock.
  static void Cut(std::span<Corner> quad, Vector2 Corner::*part, float cos, float sin,
                  bool isBackward, bool invert, int corner) {
    const Vector2 center = quad[corner].*part;
    Vector2& far = quad[(corner + 2) % 4].*part;
    Vector2& side = quad[(corner + (invert ? 3 : 1)) % 4].*part;
    const int x = isBackward ? 1 : 0, y = 1 - x;
    // Together with the reversed angle, this measures the fill from the vertical edge instead of
    // the horizontal one.
    if (isBackward) std::swap(cos, sin);
    // While the hand still meets the edge opposite its start, far and side both move to that point
    // and the quad becomes a triangle: a fill of 0.25 is 22.5 degrees, so the point lies 0.414 of
    // the way up. Past the diagonal, far stays and only side slides along the other edge.
    if (cos > sin) {
      side[y] = far[y] = center[y] + (far[y] - center[y]) * (sin / cos);
      side[x] = far[x];
    } else {
      side[x] = center[x] + (far[x] - center[x]) * (cos / sin);
    }
  }

  // The shape, frame and list are borrowed and must outlive this object. The ink is made once and
  // copied into each corner, then replaced where a corner has its own alpha.
  const SpriteShape& shape;
  const SpriteFrame& frame;
  std::vector<Corner>& out;
  const Corner ink;
  Vector2 uvLow, uvHigh;  // flipped as the sprite is
  std::array<float, 4> x{}, y{}, u{}, v{};
};

}  // namespace

int SpriteShape::PolygonWidth() const {
  const float width = tiledOffset.x;
  // Converting a float outside the range of int is undefined in C++, so such widths, and NaN, give
  // the smallest int.
  return std::abs(width) < 2147483648.0f ? int(width) : std::numeric_limits<int>::min();
}

void SpriteShape::Build(const SpriteFrame& frame, std::vector<Corner>& out) const {
  Quads quads(*this, frame, out);
  switch (type) {
    case SpriteType::Simple:
      return quads.Simple();
    case SpriteType::Sliced:
      return slicedFilled ? quads.SlicedFilled() : quads.Sliced();
    case SpriteType::Tiled:
      return quads.Tiled();
    case SpriteType::Filled:
      return quads.Filled();
    case SpriteType::Advanced:
      return quads.Advanced();
    case SpriteType::Alphaed:
      return quads.Alphaed();
    case SpriteType::Mirrored:
      return quads.Mirrored();
    case SpriteType::Cuted:
      return quads.Cuted();
    case SpriteType::SlicedAlphaed:
      return slicedAlphaSide ? quads.SlicedAlphaedSide() : quads.SlicedAlphaed();
    case SpriteType::Polygon:
      return quads.Polygon();
  }
}

float PlaneHeight(Vector3 a, Vector3 b, Vector3 c, Vector2 at) {
  // The height follows from the plane's normal. Its z is 0 when the three points lie on one line
  // as seen from above, and dividing by it would give no usable alpha.
  const Vector3 normal = glm::cross(b - a, c - a);
  if (normal.z == 0) return a.z;  // a rectangle without any size
  return a.z - ((at.x - a.x) * normal.x + (at.y - a.y) * normal.y) / normal.z;
}

}  // namespace engine
