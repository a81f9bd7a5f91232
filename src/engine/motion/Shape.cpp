/*
 * Holds triangles in pieces, one material for each, and draws them with pictures that may repeat.
 * Build finds a place on a page for each piece and passes its triangles to Add, which cuts them
 * where the picture begins anew. The lists of pieces and materials run in step, so whatever
 * changes the length of one has to change the other, as Join does.
 */
#include "engine/motion/Shape.h"

namespace engine {
namespace {

struct Point {
  Vector3 at;
  Vector2 uv;
};

/// The part of a flat piece on one side of a line across its picture.
std::vector<Point> Cut(const std::vector<Point>& piece, int axis, float line, bool above) {
  // Walks around the edges, keeps the corners inside and adds a point where an edge crosses the
  // line. The corners stay in order, so a convex piece stays convex.
  std::vector<Point> kept;
  const auto isInside = [&](const Point& p) {
    return above ? p.uv[axis] >= line : p.uv[axis] <= line;
  };
  for (size_t i = 0; i < piece.size(); ++i) {
    const Point& a = piece[i];
    const Point& b = piece[(i + 1) % piece.size()];
    if (isInside(a)) kept.push_back(a);
    if (isInside(a) == isInside(b)) continue;
    // The ends lie on different sides here, so the divisor is not 0. From 0.5 to 2.5 with the line
    // at 1, way is 0.25.
    const float way = (line - a.uv[axis]) / (b.uv[axis] - a.uv[axis]);
    kept.push_back({glm::mix(a.at, b.at, way), glm::mix(a.uv, b.uv, way)});
  }
  return kept;
}

constexpr int kMostRepeats = 64;

}  // namespace

void Shape::DescribeFields(Fields& fields) {
  Painted::DescribeFields(fields);
  fields.Add("size", &Shape::size).Add("onGround", &Shape::onGround);
  // Pieces cannot be written as text, so reading fails; the entry is there for the second
  // function, which gives a copy the triangles of its source.
  fields.Put({"pieces", [](Component&, std::string_view, const FieldPlace&) { return false; },
              [](const Component& from, Component& to, const CopyMap&) {
                static_cast<Shape&>(to).pieces = static_cast<const Shape&>(from).pieces;
              }});
}

void Shape::Created() {
  Painted::Created();
  if (size != Vector2(0) && pieces[0].points.empty()) MakeRectangle(size, onGround);
}

void Shape::MakeRectangle(Vector2 extent, bool flat) {
  const Vector2 half = extent / 2.0f;
  Piece piece;
  for (const Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
    // Corners from 0 to 1 become places around the middle: for an extent of 4 by 2, corner (1, 0)
    // lands at (2, -1).
    const Vector2 at = (corner * 2.0f - 1.0f) * half;
    piece.points.push_back(flat ? Vector3(at.x, 0, at.y) : Vector3(at, 0));
    piece.uv.push_back(corner);
  }
  piece.triangles = {{0, 1, 2}, {0, 2, 3}};
  pieces[0] = std::move(piece);
}

void Shape::SetPoints(std::vector<Vector3> points, int piece) {
  // The triangles and uv stay, so the new points have to cover every index that the triangles use;
  // Build stops at the first one beyond them.
  pieces[size_t(piece)].points = std::move(points);
}

void Shape::Join() {
  std::vector<Piece> all;
  std::vector<Held> held;
  const auto shapes = GetObject().Below<Shape>(Sweep::All);
  for (const Ref<Shape>& shape : shapes) {
    for (int i = 0; i < shape->MaterialCount(); ++i) {
      // A copy, since the shape itself is among those gathered and its own pieces are replaced
      // only at the end.
      Piece piece = shape->pieces[size_t(i)];
      for (Vector3& point : piece.points) point = GetObject().ToLocal(point, shape->GetObject());
      // Skipped before either list grows, so that piece and material keep the same index.
      if (piece.triangles.empty()) continue;
      all.push_back(std::move(piece));
      held.push_back(shape->materials[size_t(i)]);
    }
    if (shape.Get() != this) shape->GetObject().SetActive(false);
  }
  if (all.empty()) return;
  pieces = std::move(all);
  materials = std::move(held);
}

void Shape::Build(SceneList& out, const Camera& camera) {
  for (size_t i = 0; i < pieces.size(); ++i) {
    const Piece& piece = pieces[i];
    const Material& material = *materials[i].material;
    if (!material.picture || piece.triangles.empty()) continue;
    const PagePlace place = out.PlaceOf(
        *material.picture, SharpnessOf(piece, *material.picture, camera), material.look);
    if (!place.page) continue;
    out.Use(place.page);
    for (const auto& triangle : piece.triangles) {
      std::array<Vector3, 3> at;
      std::array<Vector2, 3> uv;
      for (size_t corner = 0; corner < 3; ++corner) {
        const size_t index = size_t(triangle[corner]);
        if (index >= piece.points.size()) return;
        at[corner] = GetObject().ToWorld(piece.points[index]);
        // The offset can push a triangle over the picture's edge, which Add then handles like a
        // repeat.
        uv[corner] =
            (index < piece.uv.size() ? piece.uv[index] : Vector2(0)) + material.pictureOffset;
      }
      Add(out, place, at, uv, material.Tint());
    }
  }
}

float Shape::SharpnessOf(const Piece& piece, const Picture& picture, const Camera& camera) const {
  const auto longest = [](const auto& points) {
    auto low = points[0], high = low;
    for (const auto& point : points) {
      low = glm::min(low, point);
      high = glm::max(high, point);
    }
    return glm::length(high - low);
  };
  const float repeats = piece.uv.empty() ? 1 : longest(piece.uv);
  const float size =
      longest(piece.points) * glm::length(GetObject().WorldScale()) / std::sqrt(3.0f);
  const float shown = size * SharpnessAt(camera, GetObject().ToWorld(piece.points[0]));
  // A picture that repeats more often is shown smaller: uv from 0 to 4 asks for a quarter of the
  // scale that 0 to 1 needs.
  return std::clamp(shown / (std::max(repeats, 0.01f) * glm::length(picture.Size())), 0.05f, 4.0f);
}

void Shape::Add(SceneList& out, const PagePlace& place, const std::array<Vector3, 3>& at,
                const std::array<Vector2, 3>& uv, const Color& color) const {
  // The small margins keep rounding from counting as a repeat: 1.00005 still ends in the first
  // one. A triangle with uv from 2 to 3 fits in one repeat and is just shifted to 0 to 1.
  const Vector2 low = glm::floor(glm::min(glm::min(uv[0], uv[1]), uv[2]) + 1e-4f);
  const Vector2 high = glm::ceil(glm::max(glm::max(uv[0], uv[1]), uv[2]) - 1e-4f);
  if (high.x - low.x <= 1 && high.y - low.y <= 1) {
    out.Triangle(Corner(at[0], uv[0] - low, place, color), Corner(at[1], uv[1] - low, place, color),
                 Corner(at[2], uv[2] - low, place, color));
    return;
  }
  // The page holds other pictures too, so one that repeats is cut up into its repeats.
  if ((high.x - low.x) * (high.y - low.y) > kMostRepeats) return;
  // Each repeat gets what four cuts leave of the triangle: u from 0.5 to 2.5 is spread over the
  // columns 0, 1 and 2.
  for (float y = low.y; y < high.y; ++y) {
    for (float x = low.x; x < high.x; ++x) {
      std::vector<Point> piece{{at[0], uv[0]}, {at[1], uv[1]}, {at[2], uv[2]}};
      piece = Cut(Cut(piece, 0, x, true), 0, x + 1, false);
      piece = Cut(Cut(piece, 1, y, true), 1, y + 1, false);
      const auto corner = [&](const Point& p) {
        return Corner(p.at, p.uv - Vector2(x, y), place, color);
      };
      // A fan around the first corner, which works because the piece is convex: five corners give
      // three triangles, fewer than three give none.
      for (size_t i = 2; i < piece.size(); ++i) {
        out.Triangle(corner(piece[0]), corner(piece[i - 1]), corner(piece[i]));
      }
    }
  }
}

}  // namespace engine
