#pragma once
#include "engine/input/Pointer.h"
#include "engine/widgets/ProgressBar.h"

namespace engine {

/// A progress bar that a finger can set.
class Slider : public ProgressBar, public PointerListener {
 public:
  static void DescribeFields(Fields& fields);

  Event<> dragFinished;  // the finger has let go

  void Pressed(bool down) override;
  void Dragged(Vector2 way) override;
  bool TakesDrags() const override { return IsEnabled(); }

 protected:
  /// The value that belongs to a part of the track (0 to 1) under the finger.
  virtual float ValueAt(float part) const { return part; }
  /// The finger has come down on a part of the track.
  virtual void Grab(float part) {}

 private:
  std::optional<float> PartUnderFinger() const;
};

}  // namespace engine
