#pragma once
#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Color.h"
#include "engine/objects/Component.h"

namespace engine {

class Picture;
struct Page;

/// A straight line into the scene, for finding what lies under a point of the screen.
struct Ray {
  Vector3 from{0}, direction{0, 0, 1};
  /// Returns the point where the ray meets a plane, or nothing if it runs beside the plane or away
  /// from it.
  std::optional<Vector3> MeetsPlane(Vector3 pointOnPlane, Vector3 normal) const;
};

/// An eye in the scene. It looks along its object's +z and draws the things on its render layers
/// into the window, or into a picture that widgets can show.
class Camera : public Component {
 public:
  static void DescribeFields(Fields& fields);

  int order = 0;                    // cameras with a greater one draw over the others
  std::vector<int> layers{0};       // the render layers that it draws
  Rect part{};                      // of the window, in pixels; without a width all of it
  float halfHeight = 5;             // what an orthographic camera sees above and below its middle
  float viewAngle = 0;              // from top to bottom in degrees; 0 = orthographic
  float nearPlane = 0.3f;           // nothing nearer is drawn
  std::optional<Color> clearColor;  // fills its part of the window first

  /// Has the camera draw into a picture of its own from now on.
  std::shared_ptr<const Picture> DrawIntoPicture(int width, int height);

  bool IsIntoPicture() const { return target != nullptr; }
  const std::shared_ptr<Page>& Target() const { return target; }

  bool Draws(int layer) const { return std::ranges::find(layers, layer) != layers.end(); }

  // --- Points of the screen are window pixels from the lower left corner; z is the distance

  Vector3 ToScreen(Vector3 world) const;
  Vector3 ToWorld(Vector3 screen) const;
  Ray RayThrough(Vector2 screen) const;
  bool IsInPart(Vector2 screen) const;

  /// The rectangle that it fills, in pixels of the window or of its picture.
  Rect Area() const;
  /// Returns the way from the world into its own space: x right, y up, z forward, whatever its
  /// object's scale.
  Matrix View() const;

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  std::shared_ptr<Page> target;
};

}  // namespace engine
