#include "engine/draw/Window.h"

#include <SDL.h>

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#define ENGINE_CHECKS_LEAKS
#endif
#endif

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Saves.h"

namespace engine {
namespace {

constexpr int kSmallest = 64, kLargest = 8192;  // pixels
constexpr glm::ivec2 kFrame{16, 56};            // room for the desktop's borders and title bar

Window::Options chosen;

/// The process has one screen, which engines take over from one another.
struct Screen {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  Window::Options options;
  int generation = 0;
  bool failed = false;
  bool wasMaximised = false;  // before it filled the screen

  void Open(const Window::Options& wanted);
  void Close();
};
Screen screen;

/// The graphics libraries go with the renderer, and with them all that shows that their memory is
/// still held. So leaks are looked for before.
void CloseAtExit() {
#ifdef ENGINE_CHECKS_LEAKS
  __lsan_do_leak_check();
#endif
  screen.Close();
}

/// The desktop's library ends the program in the midst of a frame when it has lost the display. It
/// would wait for ever if it were then asked to close the window.
void EndMidFrame() {
  if (!Engine::Exists()) return;
  Saves::Finish();
  std::_Exit(1);
}

int FindDriver(const char* name) {
  for (int i = 0; i < SDL_GetNumRenderDrivers(); ++i) {
    SDL_RendererInfo info;
    if (SDL_GetRenderDriverInfo(i, &info) == 0 && std::string_view(info.name) == name) return i;
  }
  return -1;
}

SDL_Window* MakeWindow(const Window::Options& wanted) {
  glm::ivec2 size(wanted.width, wanted.height);
  SDL_Rect room;
  const bool isSeen = wanted.shown && std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
  if (isSeen && SDL_GetDisplayUsableBounds(0, &room) == 0) {
    size = Window::Fitted(size, glm::ivec2(room.w, room.h) - kFrame);
  }
  const uint32_t flags = isSeen ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0;
  SDL_Window* window =
      SDL_CreateWindow(wanted.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                       size.y, SDL_WINDOW_OPENGL | flags);
  const glm::ivec2 least = glm::min(size, Window::kSmallestByHand);
  if (window && isSeen) SDL_SetWindowMinimumSize(window, least.x, least.y);
  return window;
}

void Screen::Open(const Window::Options& wanted) {
  options = wanted;
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
  if (!wanted.shown) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) window = MakeWindow(wanted);
  // The software renderer that the library might choose by itself is slow and draws jagged edges.
  if (window)
    renderer = SDL_CreateRenderer(window, FindDriver("opengl"), SDL_RENDERER_TARGETTEXTURE);
  if (renderer) return;
  failed = true;
  Log::Error(std::string("this machine cannot draw: ") + SDL_GetError());
}

void Screen::Close() {
  if (renderer) SDL_DestroyRenderer(renderer);
  if (window) SDL_DestroyWindow(window);
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  renderer = nullptr;
  window = nullptr;
  ++generation;
}

}  // namespace

void Window::Choose(const Options& options) {
  chosen = options;
  chosen.width = std::clamp(options.width, kSmallest, kLargest);
  chosen.height = std::clamp(options.height, kSmallest, kLargest);
}

Window::Window() : options(chosen) {}

float Window::PixelsPerUnit() const {
  return std::min(float(Width()) / kDesign.x, float(Height()) / kDesign.y);
}

// --- What the desktop does with it

void Window::Resize(int width, int height) {
  const Options before = options;
  options.width = std::clamp(width, kSmallest, kLargest);
  options.height = std::clamp(height, kSmallest, kLargest);
  if (options == before) return;
  // A hidden screen cannot change its size: `Renderer` opens another one.
  if (options.shown && screen.options == before) screen.options = options;
  resized.Raise();
}

void Window::FollowDesktop() {
  int width = 0, height = 0;
  if (!Renderer()) return;
  SDL_GL_GetDrawableSize(screen.window, &width, &height);
  Resize(width, height);
}

void Window::ToggleFullScreen() {
  if (!Renderer()) return;
  const uint32_t flags = SDL_GetWindowFlags(screen.window);
  const bool isFull = flags & SDL_WINDOW_FULLSCREEN;
  if (!isFull) screen.wasMaximised = flags & SDL_WINDOW_MAXIMIZED;
  SDL_SetWindowFullscreen(screen.window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
  if (isFull && screen.wasMaximised) SDL_MaximizeWindow(screen.window);
}

float Window::PixelsPerPoint() const {
  if (!screen.window) return 1;
  int pixels = 1, points = 1;
  SDL_GL_GetDrawableSize(screen.window, &pixels, nullptr);
  SDL_GetWindowSize(screen.window, &points, nullptr);
  return float(pixels) / float(points);
}

glm::ivec2 Window::Fitted(glm::ivec2 size, glm::ivec2 room) {
  const Vector2 part = Vector2(room) / Vector2(size);
  return glm::round(Vector2(size) * std::min({part.x, part.y, 1.0f}));
}

// --- Drawing

SDL_Renderer* Window::Renderer() {
  if (screen.renderer && screen.options == options) return screen.renderer;
  if (screen.failed) return nullptr;
  const bool isFirst = !screen.renderer;
  isFirst ? void(std::atexit(CloseAtExit)) : screen.Close();
  screen.Open(options);
  if (isFirst) std::atexit(EndMidFrame);  // before what the graphics libraries do at the end
  return screen.renderer;
}

void Window::WaitUntilDrawn() {
  const SDL_Rect corner{0, 0, 1, 1};
  uint32_t pixel = 0;
  SDL_RenderReadPixels(Renderer(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

int Window::Generation() { return screen.generation; }

}  // namespace engine
