#pragma once
#include <SDL_render.h>
#include <benchmark/benchmark.h>

#include "app/assets/Bundle.h"
#include "engine/draw/Window.h"
#include "engine/storage/Folders.h"
#include "support/InSources.h"
#include "support/TemporaryFolder.h"

namespace game {

/// What has to be there before the engine is made: a data folder with the world's tables, and the
/// choice whether frames are drawn, to a real window that nobody sees.
class Surroundings {
 public:
  explicit Surroundings(bool drawn = false) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Window::Choose({.shown = drawn, .title = "bench"});
    Folders::SetData(folder.Path());
    if (!Bundle::PackAll(InSources("world/tables"), Folders::Bundles())) std::abort();
  }

  /// Measures drawn frames, without the time that the driver's other threads need to finish each.
  static void MeasureFrames(benchmark::State& state) {
    WaitForTheScreen();
    for (auto _ : state) {
      Engine::Get().Step();
      state.PauseTiming();
      WaitForTheScreen();
      state.ResumeTiming();
    }
  }

  /// Has the driver finish the frame, as it would for a monitor. It piles unseen ones up otherwise.
  static void WaitForTheScreen() {
    const SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(Service<Window>().Renderer(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel,
                         sizeof pixel);
  }

 private:
  TemporaryFolder folder;
};

}  // namespace game
