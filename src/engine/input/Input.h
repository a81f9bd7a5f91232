#pragma once
#include <string>

#include "engine/input/Pointer.h"

namespace engine {

/// Pointer and keys of the running engine. The window feeds it; tests and plays feed it the same way.
class Input {
 public:
  Input();

  // --- What happened, in window pixels from the lower left corner

  void PointerDown(Vector2 at, int id = 0);
  void PointerMove(Vector2 at, int id = 0);
  void PointerUp(Vector2 at, int id = 0);
  void Type(const std::string& text);
  void Erase();  // the backspace key
  void BackKey();

  // --- What can be asked

  const Touch& CurrentTouch() const { return touch; }
  bool BackWentDown() const;
  Ref<Object> Selected() const { return selected; }
  /// The topmost thing under a point that takes part in input.
  Ref<Object> ObjectAt(Vector2 windowPoint, Vector3* hit = nullptr) const;

  /// Switches for each kind of input; a release while off is handed over later, without a click.
  bool mouse = true, touches = true, keyboard = true, controller = true;
  bool IsOn() const;

 private:
  Touch touch;
  Ref<Object> selected;
  // The rest is the implementation's: queued steps, hover, drag state.
  struct State;
  std::shared_ptr<State> state;
};

}  // namespace engine
