#pragma once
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
    Service<Window>().WaitUntilDrawn();
    for (auto _ : state) {
      Engine::Get().Step();
      state.PauseTiming();
      Service<Window>().WaitUntilDrawn();
      state.ResumeTiming();
    }
  }

 private:
  TemporaryFolder folder;
};

}  // namespace game
