#include "client/WindowLoop.h"

#include <SDL.h>

#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"

namespace game {
namespace {

using namespace engine;

constexpr auto kFrame = std::chrono::milliseconds(25);
// After a long stop (a suspended machine) the game goes on from where it was.
constexpr double kLongestFrame = 0.25;

/// The window counts from its upper left corner, the client from the lower left one.
Vector2 Point(int x, int y) { return {float(x), float(Service<Window>().Height() - y)}; }

}  // namespace

void WindowLoop::Run() {
  while (!Engine::Get().QuitAsked()) {
    TakeEvents();
    Engine::Get().Step(WaitForFrame());
  }
}

double WindowLoop::WaitForFrame() {
  due += kFrame;
  if (due < Watch::now()) due = Watch::now();  // late frames are not made up for
  std::this_thread::sleep_until(due);
  const auto now = Watch::now();
  const double seconds = std::chrono::duration<double>(now - last).count();
  last = now;
  return std::min(seconds, kLongestFrame);
}

void WindowLoop::TakeEvents() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Take(event);
  PlaceInputMethod();
}

/// Has the desktop offer its choices of characters beside the caret, while there is one.
void WindowLoop::PlaceInputMethod() {
  const auto place = Service<Input>().WritingPlace();
  if (place.has_value() != bool(SDL_IsTextInputActive())) {
    place ? SDL_StartTextInput() : SDL_StopTextInput();
  }
  if (!place || place == writingPlace) return;
  writingPlace = *place;
  constexpr int kLine = 24;
  const SDL_Rect line{int(place->x), Service<Window>().Height() - int(place->y) - kLine / 2, 1,
                      kLine};
  SDL_SetTextInputRect(&line);
}

void WindowLoop::Take(const SDL_Event& event) {
  Input& input = Service<Input>();
  switch (event.type) {
    case SDL_QUIT:
      return Engine::Get().Quit();
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) {
        input.PointerDown(Point(event.button.x, event.button.y));
      }
      return;
    case SDL_MOUSEMOTION:
      return input.PointerMove(Point(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) {
        input.PointerUp(Point(event.button.x, event.button.y));
      }
      return;
    case SDL_TEXTINPUT:
      return input.Type(event.text.text);
    case SDL_TEXTEDITING:
      return input.Compose(event.edit.text);
    case SDL_KEYDOWN:
      return TakeKey(event.key.keysym.sym);
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Engine::Get().TellPaused(true);
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) Engine::Get().TellPaused(false);
      return;
    default:
      return;
  }
}

void WindowLoop::TakeKey(int key) {
  static const std::map<int, EditKey> editKeys{
      {SDLK_LEFT, EditKey::Left},       {SDLK_RIGHT, EditKey::Right},
      {SDLK_HOME, EditKey::Home},       {SDLK_END, EditKey::End},
      {SDLK_BACKSPACE, EditKey::Erase}, {SDLK_DELETE, EditKey::Delete},
      {SDLK_RETURN, EditKey::Enter},    {SDLK_KP_ENTER, EditKey::Enter},
  };
  if (key == SDLK_ESCAPE) Service<Input>().BackKey();
  if (const auto edit = editKeys.find(key); edit != editKeys.end()) {
    Service<Input>().Edit(edit->second);
  }
}

}  // namespace game
