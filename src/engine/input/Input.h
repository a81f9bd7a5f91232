#pragma once
#include <string>
#include <vector>

#include "engine/input/Pointer.h"

namespace engine {

/// Keys that work on a text.
enum class EditKey { Left, Right, Home, End, Erase, Delete, Enter, NextField, FieldBefore };

/// Implemented by components that are written into while their object is selected.
class TextListener {
 public:
  virtual ~TextListener() = default;
  virtual void Typed(const std::string& text) = 0;
  virtual void Composing(const std::string& unfinished) = 0;
  virtual void Edited(EditKey key) = 0;
  virtual Vector3 WritingPlace() const = 0;  // in the world
};

/// Pointer and keys of the running engine. The window feeds it; tests and plays feed it the same
/// way. What happened is worked through at the start of the next frame, in its order.
class Input {
 public:
  Input();
  ~Input();

  // --- What happened, in window pixels from the lower left corner

  void PointerDown(Vector2 at, int id = 0);
  void PointerMove(Vector2 at, int id = 0);
  void PointerUp(Vector2 at, int id = 0);
  /// Scrolls the list under the pointer; positive notches lead toward its start.
  void Wheel(Vector2 at, float notches);
  void Type(const std::string& text);
  /// Types what the clipboard held, as one line.
  void Paste(std::string_view text);
  void Compose(const std::string& unfinished);  // what an input method shows before it is typed
  void Edit(EditKey key);
  void Erase() { Edit(EditKey::Erase); }  // the backspace key
  void BackKey();
  /// Called when a dialog or a scene comes or goes. The second half of a double click is not meant
  /// for what lies under it now, so it is passed over.
  void NoteChange();

  // --- What can be asked

  const Touch& CurrentTouch() const { return touch; }
  bool IsTouching() const;  // a finger is down and has something pressed
  bool BackWentDown() const { return backWentDown; }

  /// What typed text goes to. A click selects what it meets, a press elsewhere ends that.
  Ref<Object> Selected() const { return selected; }
  void Select(Ref<Object> object);

  /// Returns where in the window a text is being written, if one is. An input method shows its
  /// choices there.
  std::optional<Vector2> WritingPlace() const;

  /// The topmost thing under a point that takes part in input.
  Ref<Object> ObjectAt(Vector2 windowPoint, Vector3* hit = nullptr) const;
  /// Returns where a point of the window lies on the plane of an object, in the world.
  static std::optional<Vector3> PointOn(const Object& object, Vector2 windowPoint);

  /// Switches for each kind of input; a release while off is handed over later, without a click.
  bool mouse = true, touches = true, keyboard = true, controller = true;
  bool IsOn() const { return IsOn(0); }  // for the mouse

 private:
  friend class InputBlock;
  friend class TapBox;
  struct Happening;
  struct Finger;

  bool IsOn(int id) const;
  void Work();
  void Take(const Happening& happening);
  bool IsStray(const Finger& finger, Vector2 at) const;
  void Down(Finger& finger, Vector2 at);
  void Move(Finger& finger, Vector2 at);
  void Up(Finger& finger, Vector2 at);
  void Release(Finger& finger, bool mayClick);
  void Hover(Vector2 at);
  void Scroll(Vector2 at, float notches) const;
  void Leave(TapBox& box);

  Touch touch;
  Ref<Object> selected, hovered;
  bool backWentDown = false;
  double changedAt = -1;
  std::vector<Happening> happenings;
  std::vector<std::unique_ptr<Finger>> fingers;  // each that has touched so far
  std::vector<TapBox*> boxes;                    // those that are on and active
  std::shared_ptr<int> blocks = std::make_shared<int>(0);
};

/// While one lives, the interface takes no input. A member or a routine's local of whoever needs
/// the quiet, so that it ends with him.
class InputBlock {
 public:
  InputBlock();
  ~InputBlock() { End(); }
  InputBlock(InputBlock&& other) noexcept : blocks(std::exchange(other.blocks, nullptr)) {}
  InputBlock& operator=(InputBlock&& other) noexcept {
    std::swap(blocks, other.blocks);
    return *this;
  }
  void End();

 private:
  std::shared_ptr<int> blocks;
};

}  // namespace engine
