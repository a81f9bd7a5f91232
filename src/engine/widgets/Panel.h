#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// A sheet that widgets are drawn on, together: with a depth among the other panels, an own order
/// inside, and a clipping region where it needs one.
class Panel : public Component {
 public:
  static void DescribeFields(Fields& fields);

  int Depth() const { return depth; }
  void SetDepth(int value);
  float Alpha() const { return GetObject().Alpha(); }
  void SetAlpha(float value) { GetObject().SetAlpha(value); }

  // --- Clipping, in the panel's own space

  bool IsClipping() const { return clipping; }
  void SetClipping(bool value);
  Rect ClipRegion() const { return clipRegion; }  // centre x and y, width, height
  void SetClipRegion(Rect value);
  Vector2 ClipSoftness() const { return softness; }
  void SetClipSoftness(Vector2 value);
  Vector2 ClipOffset() const { return clipOffset; }
  void SetClipOffset(Vector2 value);
  Rect FinalRegion() const;  // centre with the offset, width, height; the whole window without clipping
  Vector2 ViewSize() const;
  std::array<Vector3, 4> WorldCorners() const;  // lower left, upper left, upper right, lower right
  /// The one who hears each change of the clip offset.
  std::function<void(Panel&)> onClipMove;

  // --- Order of drawing

  /// With a first queue of its own, all batches have it; without, they count on from 3000.
  std::optional<int> FixedQueue() const { return fixedQueue; }
  void SetFixedQueue(std::optional<int> value);
  int FirstQueue() const;
  int BatchCount() const;

 protected:
  void Enabled() override;
  void Disabled() override;
  void Moved() override;
  void Rehung() override;

 private:
  friend class Drawing;
  int depth = 0;
  bool clipping = false;
  Rect clipRegion{0, 0, 300, 200};
  Vector2 softness{0}, clipOffset{0};
  std::optional<int> fixedQueue;
};

}  // namespace engine
