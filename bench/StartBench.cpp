#include <SDL.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "Limits.h"
#include "support/TemporaryFolder.h"

namespace engine {
namespace {

constexpr const char* kBare = "BENCH_BARE_START";

/// Started anew by the yardstick, this program opens a window, reads back what it shows, and ends.
[[maybe_unused]] const bool isBareStart = [] {
  if (!std::getenv(kBare)) return false;
  constexpr int kWidth = 1136, kHeight = 640;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  SDL_Renderer* renderer =
      SDL_CreateRenderer(SDL_CreateWindow("", 0, 0, kWidth, kHeight, 0), -1, 0);
  std::vector<uint32_t> pixels(kWidth * kHeight);
  SDL_RenderClear(renderer);
  const int failed =
      SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), 4 * kWidth);
  std::_Exit(failed ? 1 : 0);
}();

void Run(benchmark::State& state, const std::string& command) {
  for (auto _ : state) {
    if (std::system(command.c_str()) != 0) return state.SkipWithError("it did not start");
  }
}

const std::filesystem::path& Program() {
  static const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
  return program;
}

/// The client from its start on an empty data folder to the first picture that a player sees.
void FirstPicture(benchmark::State& state) {
  const TemporaryFolder folder;
  const std::string play = folder.Path() + "/first.play";
  std::ofstream(play) << "shot first\n";
  Run(state, (Program().parent_path() / "client").string() + " --headless --play " + play +
                 " --pictures " + folder.Path() + " >/dev/null");
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Measures the way from the same start to the veteran's home scene, with all tables packed on it.
void EnterAsVeteran(benchmark::State& state) {
  const TemporaryFolder folder;
  const std::string play = folder.Path() + "/enter.play";
  std::ofstream(play) << "enter veteran\n";
  Run(state, (Program().parent_path() / "client").string() + " --headless --play " + play);
}
BENCHMARK(EnterAsVeteran)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The yardstick: a bare window. `FirstPicture` may take 2.5 times as long.
void FirstPictureBare(benchmark::State& state) {
  Run(state, std::string(kBare) + "=1 " + Program().string());
}
BENCHMARK(FirstPictureBare)->Unit(benchmark::kMillisecond)->UseRealTime();

const Limits limits{
    {"FirstPicture", 2.5, "FirstPictureBare"},
    {"EnterAsVeteran", 5, "FirstPictureBare"},
};

}  // namespace
}  // namespace engine
