#include "engine/draw/Window.h"

#include <SDL.h>

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#define ENGINE_CHECKS_LEAKS
#endif
#endif

#include "engine/base/Log.h"

namespace engine {
namespace {

Window::Options chosen;

/// The process has one screen, which engines take over from one another.
struct Screen {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  Window::Options options;
  int generation = 0;
  bool failed = false;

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

int FindDriver(const char* name) {
  for (int i = 0; i < SDL_GetNumRenderDrivers(); ++i) {
    SDL_RendererInfo info;
    if (SDL_GetRenderDriverInfo(i, &info) == 0 && std::string_view(info.name) == name) return i;
  }
  return -1;
}

void Screen::Open(const Window::Options& wanted) {
  options = wanted;
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
  if (!wanted.shown) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
    window = SDL_CreateWindow(wanted.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                              wanted.width, wanted.height,
                              SDL_WINDOW_OPENGL | (wanted.shown ? SDL_WINDOW_SHOWN : 0u));
  }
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
  chosen.width = std::clamp(options.width, 64, 8192);
  chosen.height = std::clamp(options.height, 64, 8192);
}

Window::Window() : options(chosen) {}

float Window::PixelsPerUnit() const {
  return std::min(float(Width()) / kDesign.x, float(Height()) / kDesign.y);
}

SDL_Renderer* Window::Renderer() {
  if (screen.renderer && screen.options == options) return screen.renderer;
  if (screen.failed) return nullptr;
  if (screen.renderer) {
    screen.Close();
  } else {
    std::atexit(CloseAtExit);
  }
  screen.Open(options);
  return screen.renderer;
}

int Window::Generation() { return screen.generation; }

}  // namespace engine
