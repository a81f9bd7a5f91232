/*
 * Drives the engine from an SDL window. Each round of `Run` first empties the event queue into the
 * `Input` service, then sleeps until the frame is due and steps the engine by the time that
 * passed. Positions are turned over on the way in by `Point` and back again for the input method,
 * since SDL counts in points from the top and the client in pixels from the bottom.
 */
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
Vector2 Point(int x, int y) {
  const Window& window = Service<Window>();
  // With 2 pixels to a point and a window 720 pixels high, the point (10, 20) becomes (20, 40) and
  // then (20, 680).
  const Vector2 pixels = Vector2(x, y) * window.PixelsPerPoint();
  return {pixels.x, float(window.Height()) - pixels.y};
}

void Paste() {
  char* text = SDL_GetClipboardText();
  // SDL answers null when it fails, which is pasted as empty text. The text is ours to free, with
  // SDL's own function.
  Service<Input>().Paste(text ? text : "");
  SDL_free(text);
}

}  // namespace

void WindowLoop::Run() {
  while (!Engine::Get().QuitAsked()) {
    TakeEvents();
    Engine::Get().Step(WaitForFrame());
  }
}

double WindowLoop::WaitForFrame() {
  due += kFrame;
  // If the last frame was due at 0 ms and it is now 60, `due` would be 25; it moves to 60 instead,
  // so the next frame comes at 85 and not in a burst.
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
  // SDL is switched only when its state differs from what the caret asks for, not in each frame.
  if (place.has_value() != bool(SDL_IsTextInputActive())) {
    place ? SDL_StartTextInput() : SDL_StopTextInput();
  }
  if (!place || place == writingPlace) return;
  writingPlace = *place;
  constexpr int kLine = 24;
  const Window& window = Service<Window>();
  // The way back from `Point`: pixels from the bottom become points from the top.
  const Vector2 at = Vector2(place->x, float(window.Height()) - place->y) / window.PixelsPerPoint();
  const SDL_Rect line{int(at.x), int(at.y) - kLine / 2, 1, kLine};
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
    case SDL_MOUSEWHEEL:
      // Both directions become one number: turning up counts as positive, turning to the right as
      // negative.
      return input.Wheel(Point(event.wheel.mouseX, event.wheel.mouseY),
                         event.wheel.preciseY - event.wheel.preciseX);
    case SDL_TEXTINPUT:
      return input.Type(event.text.text);
    case SDL_TEXTEDITING:
      return input.Compose(event.edit.text);
    case SDL_KEYDOWN:
      return TakeKey(event.key.keysym, event.key.repeat);
    case SDL_WINDOWEVENT:
      return TakeWindowNews(event.window.event);
    default:
      return;
  }
}

void WindowLoop::TakeWindowNews(int news) {
  Window& window = Service<Window>();
  if (news == SDL_WINDOWEVENT_SIZE_CHANGED) return window.FollowDesktop();
  const bool goes = news == SDL_WINDOWEVENT_MINIMIZED;
  const bool comes = news == SDL_WINDOWEVENT_RESTORED || news == SDL_WINDOWEVENT_MAXIMIZED;
  if (!goes && !comes) return;
  // Tells the engine only of a change. Maximising a window that was not minimised leaves the flag
  // false, so nothing is told.
  if (std::exchange(window.minimised, goes) != goes) Engine::Get().TellPaused(goes);
}

void WindowLoop::TakeKey(const SDL_Keysym& pressed, bool repeats) {
  static const std::map<int, EditKey> editKeys{
      {SDLK_LEFT, EditKey::Left},       {SDLK_RIGHT, EditKey::Right},
      {SDLK_HOME, EditKey::Home},       {SDLK_END, EditKey::End},
      {SDLK_BACKSPACE, EditKey::Erase}, {SDLK_DELETE, EditKey::Delete},
      {SDLK_RETURN, EditKey::Enter},    {SDLK_KP_ENTER, EditKey::Enter},
  };
  const int key = pressed.sym;
  const bool shift = pressed.mod & KMOD_SHIFT, control = pressed.mod & KMOD_CTRL;
  Input& input = Service<Input>();
  // Stands before the editing keys, or Alt+Enter would also count as Enter in a field. A held key
  // is swallowed, so the window does not flicker between its two sizes.
  if (key == SDLK_F11 || (key == SDLK_RETURN && (pressed.mod & KMOD_ALT))) {
    if (!repeats) Service<Window>().ToggleFullScreen();
    return;
  }
  if (control && (key == SDLK_a || key == SDLK_c || key == SDLK_x)) {
    // Ctrl+A becomes 1, Ctrl+C 3 and Ctrl+X 24.
    return input.Type(std::string(1, char(key - SDLK_a + 1)));  // the control character
  }
  if ((key == SDLK_v && control) || (key == SDLK_INSERT && shift)) return Paste();
  if (key == SDLK_TAB) return input.Edit(shift ? EditKey::FieldBefore : EditKey::NextField);
  if (key == SDLK_ESCAPE) return input.BackKey();
  const auto edit = editKeys.find(key);
  // A held arrow or erase key goes on working, but a held Enter counts once.
  if (edit == editKeys.end() || (repeats && edit->second == EditKey::Enter)) return;
  input.Edit(edit->second);
}

}  // namespace game
