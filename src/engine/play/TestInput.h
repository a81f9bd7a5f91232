#pragma once
#include <functional>
#include <stdexcept>
#include <string>

#include "engine/objects/Object.h"

namespace engine {

/// What a hand wanted to touch cannot be touched; the message says why and names what lies on top.
struct CannotTouch : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The hand of tests and plays. It touches what a person could touch, by the same way as the
/// window's events, and lets a frame pass after each move.
class TestInput {
 public:
  /// An object, or the name or end of the path of one that is shown.
  struct Target {
    Target(Object& object) : object(object) {}
    Target(Ref<Object> object) : object(object) {}
    Target(const char* path) : path(path) {}
    Target(std::string path) : path(std::move(path)) {}
    Ref<Object> object;
    std::string path;
  };

  TestInput();
  /// `frame` lets one frame pass; a play of the live client hands in its own.
  explicit TestInput(std::function<void()> frame) : frame(std::move(frame)) {}

  /// Press and release at a free spot of the target, the middle if that is free.
  void Click(const Target& target);
  void Press(const Target& target);
  void Release();  // where the finger is

  void Press(Vector2 windowPoint);
  void MoveTo(Vector2 windowPoint);
  void Click(Vector2 windowPoint);

  /// Presses at the first point, goes to the second in so many steps and lets go.
  void Drag(Vector2 from, Vector2 to, int steps = 10);
  /// Drags a target by a way in UI units.
  void Drag(const Target& target, Vector2 way, int steps = 10);

  void Type(const std::string& text);  // into the selected input
  void Erase(int characters = 1);
  void Back();

  /// A window point at which the target can be touched now; throws `CannotTouch` without one.
  static Vector2 SpotOf(const Target& target);

 private:
  std::function<void()> frame;
  Vector2 finger{0};
};

}  // namespace engine
