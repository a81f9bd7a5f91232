#include "client/DesktopWindow.h"

#include <SDL.h>

#include <stdexcept>

#include "client/Options.h"
#include "engine/draw/Window.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Engine.h"

namespace game {
namespace {

using namespace engine;

constexpr const char* kTitle = "三国";
constexpr const char* kTaskBarName = "Three Kingdoms";  // where a desktop takes no other letters

/// Returns two thirds of the screen's width or height, but no less than the design's size.
glm::ivec2 SizeForScreen() {
  constexpr float kShare = 2.0f / 3;
  Vector2 size = Window::kDesign;
  SDL_Rect room;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return size;
  if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
    const Vector2 part = Vector2(room.w, room.h) * kShare / size;
    size *= std::max(std::min(part.x, part.y), 1.0f);
  }
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return glm::round(size);
}

void SetIcon(SDL_Window* window) {
  const auto seal = Picture::Load("kit/seal", "", "国");
  auto pixels = seal ? Pixels::Decode(seal->ToPng()) : std::nullopt;
  if (!pixels) return;
  SDL_Surface* icon =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels->rgba.data(), pixels->width, pixels->height, 32,
                                         pixels->width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

}  // namespace

void OpenWindow(const Options& options) {
  const bool isMeasured = !options.screens.empty();  // painted as in a window, but unseen
  if (options.headless && isMeasured) setenv("SDL_VIDEODRIVER", "offscreen", 1);
  setenv("SDL_VIDEO_X11_WMCLASS", kTaskBarName, 0);
  glm::ivec2 size(options.width, options.height);
  if (size.x == 0) size = options.headless ? glm::ivec2(Window::kDesign) : SizeForScreen();
  Window::Choose({.width = size.x,
                  .height = size.y,
                  .shown = !options.headless || isMeasured,
                  .title = kTitle});
  if (options.headless) return;
  SDL_Renderer* renderer = Service<Window>().Renderer();
  // Where no desktop runs, the library is content with a screen that nobody sees.
  const char* name = SDL_GetCurrentVideoDriver();
  const std::string_view driver = name ? name : "";
  if (driver.empty() || driver == "offscreen" || driver == "dummy") {
    throw std::runtime_error("there is no display; --headless plays without one");
  }
  if (!renderer) throw std::runtime_error("the display cannot draw the game: it needs OpenGL");
  SetIcon(SDL_RenderGetWindow(renderer));
  Service<Window>().FollowDesktop();  // it may have had to fit a small screen
}

void TellFailure(const char* reason) {
  constexpr int kFirstWindow = 1;
  if (SDL_Window* window = SDL_GetWindowFromID(kFirstWindow)) SDL_HideWindow(window);
  setenv("LC_ALL", "C.UTF-8", 1);  // others may lack the letters
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, kTitle, reason, nullptr);
}

}  // namespace game
