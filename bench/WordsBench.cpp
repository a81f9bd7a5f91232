#include <SDL_ttf.h>
#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Letters.h"
#include "engine/objects/Engine.h"
#include "engine/widgets/text/Label.h"

namespace engine {
namespace {

std::string Words(int i) { return "战力 " + std::to_string(200000 + i % 1000) + "，出战！"; }

/// A number that counts up: a new text with its size and its letters.
void ChangingLabel(benchmark::State& state) {
  Engine game;
  Label& label = Object::Make("label", game.UiRoot()).Attach<Label>();
  int i = 0;
  for (auto _ : state) {
    label.SetText(Words(++i));
    benchmark::DoNotOptimize(label.Width());
    Service<Drawing>().Prepare();
  }
}
BENCHMARK(ChangingLabel);

/// The yardstick: the same text measured and drawn by the bare font library.
void BareFontLibrary(benchmark::State& state) {
  TTF_Init();
  TTF_Font* font = TTF_OpenFont("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", 20);
  int i = 0;
  for (auto _ : state) {
    const std::string words = Words(++i);
    int width = 0, height = 0;
    TTF_SizeUTF8(font, words.c_str(), &width, &height);
    SDL_FreeSurface(TTF_RenderUTF8_Blended(font, words.c_str(), {255, 255, 255, 255}));
  }
  TTF_CloseFont(font);
  TTF_Quit();
}
BENCHMARK(BareFontLibrary);

/// A long text that is broken into lines.
void LongText(benchmark::State& state) {
  Engine game;
  std::string text;
  for (int i = 0; i < 100; ++i) text += "滚滚长江[ff0000]东逝水[-]，浪花淘尽英雄。 ";
  for (auto _ : state) {
    const TextLayout layout(text, {.width = 400});
    benchmark::DoNotOptimize(layout.lines.size());
  }
}
BENCHMARK(LongText);

const Limits limits{
    {"ChangingLabel", 1.5, "BareFontLibrary"},
    {"LongText", 15, "BareFontLibrary"},
};

}  // namespace
}  // namespace engine
