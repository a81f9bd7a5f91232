/*
 * Compares a frame of the engine with the same 2,000 squares sent straight to SDL. StillFrame
 * builds twenty panels of icons, and BareRenderer prepares matching corners once from the same
 * PlaceOf. Both draw through the renderer of the engine's window, one after the other in each
 * iteration, and are timed separately. Heap requests are counted around the engine's step alone.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "Allocations.h"
#include "Limits.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Window.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/Panel.h"

namespace engine {
namespace {

constexpr int kPanels = 20, kWidgets = 100, kSize = 30;

/// A small picture, as icons and letters are.
struct Icon : Widget {
  std::shared_ptr<Page> page;
  void Build(DrawList& out) override {
    out.page = page;
    out.source = page.get();
    const Rect rect = LocalRect();
    for (const Vector2 at : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
      out.corners.push_back(
          {{rect.x + at.x * rect.width, rect.y + at.y * rect.height}, at, 255, 255, 255, 200});
    }
  }
};

// Lays the widgets out in 5 rows of 20 and shifts each panel by 4, so that the panels overlap.
// Widget 21 of panel 1 comes to (-425, -106).
Vector2 PlaceOf(int panel, int widget) {
  return {float(widget % 20) * 50 - 475, float(widget / 20) * 110 - 220 + float(panel) * 4};
}

/// The same triangles, straight through the library that the engine draws with.
class BareRenderer {
 public:
  explicit BareRenderer(SDL_Renderer* renderer, int side) : renderer(renderer) {
    const std::vector<uint32_t> pixels(size_t(side * side), 0xffffffff);
    texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, side, side);
    SDL_UpdateTexture(texture, nullptr, pixels.data(), side * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    for (int i = 0; i < kPanels * kWidgets; ++i) {
      const Vector2 place = PlaceOf(i / kWidgets, i % kWidgets);
      // Turns the centre of a square into its top left corner, with y growing downwards: (-475,
      // -220) becomes (78, 525).
      const float x = 568 + place.x - kSize / 2, y = 320 - place.y - kSize / 2;
      const auto corner = [&](float right, float down) {
        return SDL_Vertex{
            {x + right * kSize, y + down * kSize}, {255, 255, 255, 200}, {right, down}};
      };
      corners.insert(corners.end(), {corner(0, 1), corner(0, 0), corner(1, 0), corner(1, 1)});
      // Two triangles share corners 0 and 2 of a square; the second square uses 4, 5, 6 and 4, 6,
      // 7.
      for (const int k : {0, 1, 2, 0, 2, 3}) indices.push_back(i * 4 + k);
    }
  }
  ~BareRenderer() { SDL_DestroyTexture(texture); }

  void Draw() {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    SDL_RenderGeometry(renderer, texture, corners.data(), int(corners.size()), indices.data(),
                       int(indices.size()));
    SDL_RenderPresent(renderer);
  }

 private:
  SDL_Renderer* renderer;
  SDL_Texture* texture;
  std::vector<SDL_Vertex> corners;
  std::vector<int> indices;
};

/// 2,000 widgets in 20 panels that stand still. "ratio" to the bare renderer: at most 1.5.
void StillFrame(benchmark::State& state) {
  // SDL reads the driver's name when its video part starts, so this has to precede the engine.
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  Window::Choose({.shown = true, .title = "bench"});
  Engine engine;
  const auto page = std::make_shared<Page>(32, 32);
  page->patches.push_back({.pixels = Pixels::Filled(32, 32, 0xffffffff)});
  for (int p = 0; p < kPanels; ++p) {
    Panel& panel = Object::Make("panel", engine.UiRoot()).Attach<Panel>();
    panel.SetDepth(p);
    for (int w = 0; w < kWidgets; ++w) {
      Object& object = Object::Make("icon", panel.GetObject());
      object.SetPosition({PlaceOf(p, w), 0});
      Icon& icon = object.Attach<Icon>();
      icon.page = page;
      icon.SetSize(kSize, kSize);
    }
  }
  // Stepping and drawing before the loop keeps first-time work out of the figures.
  engine.Step(0.025, 3);
  // Declared after the engine, so its texture is destroyed while the engine's renderer still
  // exists.
  BareRenderer bare(engine.Service<Window>().Renderer(), 32);
  bare.Draw();

  using Time = std::chrono::steady_clock;
  // The benchmark's own time covers both renderers, so the ratio needs these two sums.
  Time::duration ours{}, theirs{};
  long taken = 0, frames = 0;
  for (auto _ : state) {
    const auto start = Time::now();
    const long before = allocations;
    engine.Step();
    taken += allocations - before;
    const auto middle = Time::now();
    bare.Draw();
    ours += middle - start;
    theirs += Time::now() - middle;
    ++frames;
  }
  state.counters["ratio"] = double(ours.count()) / double(theirs.count());
  state.counters["allocations"] = double(taken) / double(frames);
}
BENCHMARK(StillFrame)->Unit(benchmark::kMillisecond);

const Limits limits{{"StillFrame", "ratio", 1.5}, {"StillFrame", "allocations", 0}};

}  // namespace
}  // namespace engine
