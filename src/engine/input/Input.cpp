#include "engine/input/Input.h"

#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/input/Tell.h"
#include "engine/objects/Engine.h"
#include "engine/text/Utf8.h"

namespace engine {
namespace {

/// A press that moves further becomes a drag. What lies within is not made up for, so that the
/// thing under the finger does not jump.
constexpr float kDragSlack = 10;
constexpr double kDoubleClick = 0.35;
constexpr size_t kLongestPaste = 1000;  // characters

Ref<Object> IfStillShown(const Ref<Object>& object) {
  return object && object->IsActiveInTree() ? object : nullptr;
}

}  // namespace

struct Input::Happening {
  enum Kind { PointerDown, PointerMove, PointerUp, Wheel, Text, Unfinished, Key, Back } kind;
  Vector2 at{0};
  int id = 0;
  std::string text{};
  EditKey key{};
  float notches = 0;
};

struct Input::Finger {
  /// Returns whether a point lies where it went down last.
  bool IsAt(Vector2 at) const {
    return glm::distance(at, downAt) <= kDragSlack * Service<Window>().PixelsPerUnit();
  }

  Touch touch;
  Vector2 downAt{0};
  bool isDown = false, isDragging = false;
  bool owesRelease = false;  // it went up while input was off
  double pressedAt = -1;     // last, be it passed over or not
  double downSince = -1;     // the last press that was not
  bool hasLeft = false;      // the place of its last press
  Ref<Object> clicked;       // last, and when
  double clickedAt = 0;
};

Input::Input() {
  Engine::Get().At(Phase::Input, [this] { Work(); });
}
Input::~Input() = default;

void Input::PointerDown(Vector2 at, int id) {
  happenings.push_back({Happening::PointerDown, at, id});
}
void Input::PointerMove(Vector2 at, int id) {
  happenings.push_back({Happening::PointerMove, at, id});
}
void Input::PointerUp(Vector2 at, int id) { happenings.push_back({Happening::PointerUp, at, id}); }
void Input::Type(const std::string& text) {
  happenings.push_back({.kind = Happening::Text, .text = text});
}
void Input::Paste(std::string_view text) {
  std::string line;
  for (text = CutCharacters(text, 0, kLongestPaste); !text.empty();) {
    const char32_t character = TakeCharacter(text);
    if (character >= U' ' && character != U'\x7f') AppendCharacter(line, character);
  }
  Type(line);
}
void Input::Wheel(Vector2 at, float notches) {
  happenings.push_back({.kind = Happening::Wheel, .at = at, .notches = notches});
}
void Input::Compose(const std::string& unfinished) {
  happenings.push_back({.kind = Happening::Unfinished, .text = unfinished});
}
void Input::Edit(EditKey key) { happenings.push_back({.kind = Happening::Key, .key = key}); }
void Input::BackKey() { happenings.push_back({.kind = Happening::Back}); }

bool Input::IsOn(int id) const { return *blocks == 0 && (id == 0 ? mouse : touches); }

bool Input::IsTouching() const {
  return std::ranges::any_of(fingers,
                             [](const auto& one) { return one->isDown && one->touch.pressed; });
}

void Input::Select(Ref<Object> object) {
  if (selected == object || (!selected && !object)) return;
  const Ref<Object> before = std::exchange(selected, object);
  if (before) TellSelected(*before, false);
  if (selected && selected == object) TellSelected(*object, true);
}

void Input::Work() {
  backWentDown = false;
  for (size_t i = 0; i < fingers.size(); ++i) {
    if (fingers[i]->owesRelease && IsOn(fingers[i]->touch.id)) Release(*fingers[i], false);
  }
  const auto now = std::exchange(happenings, {});  // what handlers add waits for the next frame
  for (const Happening& one : now) Take(one);
}

void Input::Take(const Happening& one) {
  if (one.kind <= Happening::PointerUp) {
    auto known =
        std::ranges::find_if(fingers, [&](const auto& f) { return f->touch.id == one.id; });
    if (known == fingers.end()) {
      fingers.push_back(std::make_unique<Finger>());
      fingers.back()->touch.id = one.id;
      known = fingers.end() - 1;
    }
    Finger& finger = **known;
    if (one.kind == Happening::PointerDown) return Down(finger, one.at);
    if (one.kind == Happening::PointerMove) return Move(finger, one.at);
    return Up(finger, one.at);
  }
  if (one.kind == Happening::Wheel) {
    if (IsOn()) Scroll(one.at, one.notches);
    return;
  }
  if (!keyboard || *blocks > 0) return;
  if (one.kind == Happening::Back) {
    backWentDown = true;
    return;
  }
  if (!selected || !selected->IsActiveInTree()) return;
  TellEach<TextListener>(*selected, [&](TextListener& listener) {
    if (one.kind == Happening::Text) listener.Typed(one.text);
    if (one.kind == Happening::Unfinished) listener.Composing(one.text);
    if (one.kind == Happening::Key) listener.Edited(one.key);
  });
}

void Input::NoteChange() { changedAt = Time().RealTime(); }

/// Whether a press meets something new that it does not mean: either nobody can have seen that yet,
/// or it is the second half of a double click.
bool Input::IsStray(const Finger& finger, Vector2 at) const {
  constexpr double kUnseen = 0.075, kKnown = 0.5;  // after the change
  constexpr double kDouble = 0.29;  // after the last press; three in a second are all meant
  const double now = Time().RealTime();
  const double cameAt = now - Time().UnscaledFrameTime();  // at the earliest
  const bool isUnseen = cameAt < changedAt + kUnseen;
  const bool isSecond = now < std::min(finger.pressedAt + kDouble, changedAt + kKnown);
  return changedAt >= finger.downSince && (isUnseen || isSecond) && !finger.hasLeft &&
         finger.IsAt(at) && ObjectAt(at) != finger.touch.pressed;
}

void Input::Down(Finger& finger, Vector2 at) {
  if (!IsOn(finger.touch.id)) return;
  if (finger.isDown) Release(finger, false);  // its release was lost on the way
  const bool isStray = IsStray(finger, at);
  finger.pressedAt = Time().RealTime();
  if (isStray) return;
  finger.downSince = finger.pressedAt;
  finger.hasLeft = false;
  if (finger.touch.id == 0) Hover(at);
  finger.isDown = true;
  finger.isDragging = false;
  finger.downAt = at;
  finger.touch.position = at;
  finger.touch.dragged = {0, 0};
  finger.touch.pressed = ObjectAt(at, &finger.touch.hit);
  touch = finger.touch;
  if (selected != touch.pressed) Select({});
  if (touch.pressed) TellPress(*touch.pressed, true);
}

void Input::Move(Finger& finger, Vector2 at) {
  const Vector2 before = std::exchange(finger.touch.position, at);
  finger.hasLeft |= !finger.IsAt(at);
  const int id = finger.touch.id;
  if (!IsOn(id)) return;
  if (!finger.isDown) {
    touch.position = at;
    if (id == 0) Hover(at);
    return;
  }
  const float unit = Service<Window>().PixelsPerUnit();
  finger.touch.dragged = (at - finger.downAt) / unit;
  touch = finger.touch;
  const Ref<Object> pressed = IfStillShown(touch.pressed);
  if (!pressed) return;
  Vector2 way = (at - before) / unit;
  if (!finger.isDragging) {
    const float far = glm::length(touch.dragged);
    if (far <= kDragSlack || !TakesDrags(*pressed)) return;
    finger.isDragging = true;
    way = touch.dragged * (1 - kDragSlack / far);
    TellDragStarted(*pressed);
  }
  if (pressed && way != Vector2(0, 0)) TellDrag(*pressed, way);
}

void Input::Up(Finger& finger, Vector2 at) {
  finger.touch.position = at;
  if (!finger.isDown) return;
  if (IsOn(finger.touch.id)) return Release(finger, true);
  finger.isDown = false;
  finger.owesRelease = true;
}

void Input::Release(Finger& finger, bool mayClick) {
  finger.isDown = finger.owesRelease = false;
  const bool wasDrag = std::exchange(finger.isDragging, false);
  touch = finger.touch;
  const Ref<Object> pressed = IfStillShown(touch.pressed);
  if (pressed && wasDrag) TellDragFinished(*pressed);
  // Looked up first, since the release may change what lies there.
  const bool isOver = pressed && ObjectAt(touch.position) == pressed;
  if (pressed) TellPress(*pressed, false);
  if (mayClick && !wasDrag && isOver && pressed && pressed->IsActiveInTree()) {
    Select(pressed);
    const double now = Time().RealTime();
    const bool isSecond = finger.clicked == pressed && now - finger.clickedAt <= kDoubleClick;
    finger.clicked = isSecond ? nullptr : pressed;
    finger.clickedAt = now;
    TellClick(*pressed, isSecond);
  }
  if (touch.id == 0) Hover(touch.position);
}

void Input::Hover(Vector2 at) {
  const Ref<Object> now = ObjectAt(at);
  if (now == hovered || (!now && !hovered)) return;
  const Ref<Object> before = std::exchange(hovered, now);
  if (before) TellHover(*before, false);
  if (now) TellHover(*now, true);
}

/// What was hidden under the finger hears no more of it, even when it is shown again meanwhile.
void Input::Leave(TapBox& box) {
  std::erase(boxes, &box);
  if (box.GetObject().IsActiveInTree()) return;
  for (const auto& finger : fingers) {
    if (finger->touch.pressed == &box.GetObject()) finger->touch.pressed = nullptr;
  }
}

// --- Quiet

InputBlock::InputBlock() : blocks(Service<Input>().blocks) { ++*blocks; }

void InputBlock::End() {
  if (blocks) --*blocks;
  blocks.reset();
}

}  // namespace engine
