#pragma once
#include "engine/base/Event.h"
#include "engine/base/Vectors.h"

namespace game {

using namespace engine;

/// The design screen, and the part of the real one that 3D views fill.
class ScreenDef {
 public:
  static constexpr int width = 1136, height = 640;
  static constexpr float aspectRatio = 1.775f;  // the widest that 3D views use

  static float DeviceAspectRatio();
  /// Returns the part of the screen that is drawn on, in pixels; it lies in the middle. Views set
  /// their cameras to it, again after a change.
  static Rect CameraPixelRect();
  static Rect PixelRectOn(float screenWidth, float screenHeight);
  static Event<>& OnResolutionChanged();

  /// Raises the event when the screen is another than at the last call (at first: than the design).
  static void CheckSize();

 private:
  Event<> changed;
  int seenWidth = width, seenHeight = height;
};

}  // namespace game
