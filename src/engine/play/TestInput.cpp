#include "engine/play/TestInput.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/play/Seek.h"
#include "engine/widgets/Panel.h"

namespace engine {
namespace {

Object& Resolve(const TestInput::Target& target) {
  const Ref<Object> object = target.path.empty() ? target.object : SeekShown(target.path);
  if (object) return *object;
  throw CannotTouch(target.path.empty() ? "the object is gone" : WhyNotShown(target.path));
}

/// Points all over a rectangle, from the middle outwards, as parts of its size.
const std::vector<Vector2>& Spots() {
  static const std::vector<Vector2> spots = [] {
    constexpr int kSide = 11;
    std::vector<Vector2> all;
    for (int i = 0; i < kSide * kSide; ++i) {
      all.push_back((Vector2(i % kSide, i / kSide) + 0.5f) / float(kSide));
    }
    std::ranges::stable_sort(all, {}, [](Vector2 at) { return glm::distance(at, Vector2(0.5f)); });
    return all;
  }();
  return spots;
}

}  // namespace

TestInput::TestInput() : TestInput([] { Engine::Get().Step(); }) {}

Vector2 TestInput::SpotOf(const Target& target) {
  const Object& object = Resolve(target);
  const std::string name = object.Path();
  if (!object.IsActiveInTree()) throw CannotTouch(name + " is hidden");
  const Ref<TapBox> box = object.Get<TapBox>();
  if (!box) throw CannotTouch(name + " has no tap box");
  if (!box->IsEnabled()) throw CannotTouch(name + " is switched off");

  const Input& input = Service<Input>();
  const Rect rect = box->LocalRect();
  const Ref<Panel> panel = object.Nearest<Panel>();
  Ref<Object> above;
  for (const Vector2 part : Spots()) {
    const Vector3 at =
        object.ToWorld({rect.x + part.x * rect.width, rect.y + part.y * rect.height, 0});
    if (panel && !panel->Shows(at)) continue;  // before all others are asked
    for (const Ref<Camera>& camera : Service<Drawing>().Cameras()) {
      if (!camera->Draws(object.RenderLayer())) continue;
      const Vector2 spot(camera->ToScreen(at));
      if (!camera->IsInPart(spot)) continue;
      const Ref<Object> found = input.ObjectAt(spot);
      if (found == &object) return spot;
      if (!above) above = found;
    }
  }
  // A mask reaches far beyond the window; what its dialog leaves free of it lies near the edges.
  const Window& window = Service<Window>();
  for (const Vector2 part : Spots()) {
    const Vector2 spot = part * Vector2(window.Width(), window.Height());
    if (input.ObjectAt(spot) == &object) return spot;
  }
  throw CannotTouch(above ? name + " is covered by " + above->Path() : name + " is out of sight");
}

void TestInput::Press(const Target& target) {
  const Vector2 spot = SpotOf(target);
  if (!Service<Input>().IsOn()) throw CannotTouch("input is switched off");
  Press(spot);
}

void TestInput::Press(Vector2 windowPoint) {
  constexpr Vector2 kAside{-100, -100};
  Service<Input>().PointerMove(kAside);  // it aims anew, so it means what is there now
  finger = windowPoint;
  Service<Input>().PointerDown(finger);
  frame();
}

void TestInput::MoveTo(Vector2 windowPoint) {
  finger = windowPoint;
  Service<Input>().PointerMove(finger);
  frame();
}

void TestInput::Release() {
  Service<Input>().PointerUp(finger);
  frame();
}

void TestInput::Click(const Target& target) {
  Press(target);
  Release();
}

void TestInput::Click(Vector2 windowPoint) {
  Press(windowPoint);
  Release();
}

void TestInput::Drag(Vector2 from, Vector2 to, int steps) {
  Press(from);
  for (int i = 1; i <= steps; ++i) MoveTo(glm::mix(from, to, float(i) / float(steps)));
  Release();
}

void TestInput::Drag(const Target& target, Vector2 way, int steps) {
  const Vector2 from = SpotOf(target);
  Drag(from, from + way * Service<Window>().PixelsPerUnit(), steps);
}

void TestInput::Type(const std::string& text) {
  if (!Service<Input>().Selected()) throw CannotTouch("no input is selected to type into");
  Service<Input>().Type(text);
  frame();
}

void TestInput::Erase(int characters) {
  for (int i = 0; i < characters; ++i) Service<Input>().Erase();
  frame();
}

void TestInput::Back() {
  Service<Input>().BackKey();
  frame();
}

}  // namespace engine
