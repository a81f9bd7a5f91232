#pragma once
#include <array>

#include "engine/motion/Material.h"

namespace engine {

/// Flat triangles with a picture on them: ground, shadows, beams. Several can be joined into one.
class Shape : public Painted {
 public:
  static void DescribeFields(Fields& fields);

  /// The triangles of one material, in the object's space.
  struct Piece {
    std::vector<Vector3> points;
    std::vector<Vector2> uv;  // over the picture, from its lower left corner; it repeats beyond
    std::vector<std::array<int, 3>> triangles;
  };
  const std::vector<Vector3>& Points(int piece = 0) const { return pieces[size_t(piece)].points; }
  void SetPoints(std::vector<Vector3> points, int piece = 0);
  const std::vector<Piece>& Pieces() const { return pieces; }

  /// A rectangle around its object: upright, or on the ground.
  void MakeRectangle(Vector2 size, bool onGround = false);

  /// Takes over all shapes on and below its object, each with its material, and hides theirs.
  void Join();

 protected:
  void Created() override;
  void Build(SceneList& out, const Camera& camera) override;

 private:
  float SharpnessOf(const Piece& piece, const Picture& picture, const Camera& camera) const;
  void Add(SceneList& out, const PagePlace& place, const std::array<Vector3, 3>& at,
           const std::array<Vector2, 3>& uv, const Color& color) const;
  std::vector<Piece> pieces{1};
  Vector2 size{0};
  bool onGround = false;
};

}  // namespace engine
