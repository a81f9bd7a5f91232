#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vectors.h"
#include "engine/draw/DrawList.h"
#include "engine/objects/Fields.h"

namespace engine {

/// The ways in which a sprite covers its rectangle.
enum class SpriteType {
  Simple,         // stretched
  Sliced,         // stretched, but for its borders
  Tiled,          // repeated
  Filled,         // a part of it, as a bar or a clock
  Advanced,       // sliced, with a way for each region
  Alphaed,        // with an alpha for each corner
  Mirrored,       // repeated, every other one mirrored
  Cuted,          // a piece around the centre
  SlicedAlphaed,  // sliced, with an alpha that runs over the whole
  Polygon         // without its corners
};
template <>
struct EnumNames<SpriteType> {
  static constexpr std::string_view names[] = {"Simple",        "Sliced",  "Tiled",    "Filled",
                                               "Advanced",      "Alphaed", "Mirrored", "Cuted",
                                               "SlicedAlphaed", "Polygon"};
};

enum class FillDirection { Horizontal, Vertical, Radial90, Radial180, Radial360 };
template <>
struct EnumNames<FillDirection> {
  static constexpr std::string_view names[] = {"Horizontal", "Vertical", "Radial90", "Radial180",
                                               "Radial360"};
};

enum class Flip { Nothing, Horizontally, Vertically, Both };
template <>
struct EnumNames<Flip> {
  static constexpr std::string_view names[] = {"Nothing", "Horizontally", "Vertically", "Both"};
};

enum class RegionType { Invisible, Sliced, Tiled };
template <>
struct EnumNames<RegionType> {
  static constexpr std::string_view names[] = {"Invisible", "Sliced", "Tiled"};
};

/// What a sprite's quads are made of: where it stands, and where its picture lies on the page.
struct SpriteFrame {
  Vector2 low{0}, high{0};                         // the widget's rectangle
  Vector2 outerLow{0}, outerHigh{1};               // the picture on its page
  Vector2 innerLow{0}, innerHigh{1};               // the same without its borders
  float left = 0, bottom = 0, right = 0, top = 0;  // the borders in UI units
  Vector2 tile{0};                                 // what lies inside the borders, in UI units
  Color color;

  bool HasBorder() const { return left != 0 || bottom != 0 || right != 0 || top != 0; }
};

/// How a sprite is drawn, and the quads that come of it.
struct SpriteShape {
  SpriteType type = SpriteType::Simple;
  Flip flip = Flip::Nothing;

  FillDirection fillDirection = FillDirection::Radial360;
  float fillAmount = 1;
  bool invert = false;        // fills from the other end
  bool slicedFilled = false;  // Sliced: fills like a bar and keeps its borders

  /// Advanced; an invisible centre holds for every sliced type.
  RegionType center = RegionType::Sliced, left = RegionType::Sliced, right = RegionType::Sliced,
             bottom = RegionType::Sliced, top = RegionType::Sliced;

  /// Alphaed and SlicedAlphaed; for Cuted how much is left on each side of the centre.
  float leftBottomAlpha = 1, leftTopAlpha = 1, rightTopAlpha = 1, rightBottomAlpha = 1;

  /// SlicedAlphaed: an alpha that runs from left to right instead.
  bool slicedAlphaSide = false;
  float slicedLeftAlpha = 1, slicedCenterAlpha = 1, slicedRightAlpha = 1;

  /// Tiled and Mirrored: the gap between tiles. Polygon: x is the width of the corners cut off.
  Vector2 tiledOffset{0};
  int PolygonWidth() const;
  void SetPolygonWidth(int value) { tiledOffset.x = float(value); }

  /// Adds the quads in a fixed order, so that moving bars keep their corners.
  void Build(const SpriteFrame& frame, std::vector<DrawList::Corner>& out) const;
};

/// The height at a point of the plane through three points.
float PlaneHeight(Vector3 a, Vector3 b, Vector3 c, Vector2 at);

}  // namespace engine
