#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/draw/Clip.h"
#include "engine/widgets/Widget.h"

namespace engine {

class CameraView;

/// Neighbouring widgets of a panel with one atlas, font or picture, which are drawn together.
/// Things of the scene can follow it to stay between the widgets.
class DrawBatch : public Referable {
 public:
  int Queue() const { return queue; }
  /// Raised in each frame, right after the batch was given its queue.
  Event<> queueSet;

 private:
  friend class Drawing;
  friend class Panel;
  int queue = 0;
  size_t firstWidget = 0, endWidget = 0;  // in the panel's order
};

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
  Rect FinalRegion()
      const;  // centre with the offset, width, height; the whole window without clipping
  Vector2 ViewSize() const;
  std::array<Vector3, 4> WorldCorners() const;  // lower left, upper left, upper right, lower right
  /// Returns whether a point of the world lies inside this panel's region and those of the panels
  /// above.
  bool Shows(Vector3 world) const;
  /// The one who hears each change of the clip offset.
  std::function<void(Panel&)> onClipMove;

  // --- Order of drawing

  /// Returns the queue of all its batches. If it is empty, they count on from 3000.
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
  friend class CameraView;
  friend class Drawing;
  friend class Widget;
  void TakeWidgets();
  void RefreshClip();
  void RefreshContent();
  void FormBatches();
  Ref<Panel> Above() const;

  int depth = 0;
  bool clipping = false;
  Rect clipRegion{0, 0, 300, 200};
  Vector2 softness{0}, clipOffset{0};
  std::optional<int> fixedQueue;

  std::vector<Widget*> widgets;  // in order of drawing; null where one has left since
  std::vector<std::unique_ptr<DrawBatch>> batches;
  std::vector<ClipPlane> clip;
  bool orderKnown = false, contentKnown = false;
  int contentVersion = 0;
};

}  // namespace engine
