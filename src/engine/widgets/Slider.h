#pragma once
#include "engine/input/Pointer.h"
#include "engine/widgets/ProgressBar.h"

namespace engine {

/// A progress bar that a finger can set. Switched off, it only shows its value.
class Slider : public ProgressBar, public PointerListener {
 public:
  Event<> dragFinished;  // the finger has let go

  void Pressed(bool down) override;
  void Dragged(Vector2 way) override;
  bool TakesDrags() const override { return IsEnabled(); }

 protected:
  /// The finger has come down on a part of the track, or moved to it.
  virtual void TouchedAt(float part, bool first) { SetValue(part); }

 private:
  void FollowFinger(bool first);
};

}  // namespace engine
