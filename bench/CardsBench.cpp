#include <benchmark/benchmark.h>

#include "Limits.h"
#include "Surroundings.h"
#include "app/tools/Effects.h"
#include "cards/bag/SceneCardLibrary.h"
#include "engine/draw/Drawing.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "support/Cards.h"
#include "ui/Components.h"

// The card bag with 20 and with 1000 cards. Each step includes the geometry of the next picture,
// but not its painting, and has to fit into one frame of 25 ms.
namespace game {
namespace {

/// An engine with the world's tables, and a player with so many cards.
struct Collector {
  explicit Collector(int count) {
    AddAppTypes(engine.Types());
    AddUiTypes(engine.Types());
    Screens::All().Add<SceneCardLibrary>();
    const auto generals = GeneralInfoList::GetHandbookList();
    std::vector<CardValues> cards;
    for (int i = 1; i <= count; ++i) {
      const int general = generals[size_t(i) % generals.size()]->id;
      cards.push_back({.id = i,
                       .cardid = CardOf(general, 2 + i * 7 % 17),
                       .lv = 1 + i * 13 % 60,
                       .star = i % 8});
    }
    Own(cards);
    GetModel<CardLibraryModel>().cardMaxGrid = count + 1;
    OpenBag();
  }

  void OpenBag() {
    SwitchTo(SceneType::SceneCardLibrary);
    Frame();
  }
  void Frame() {
    engine.Step();
    engine.Service<Drawing>().Prepare();
  }
  static SceneCardLibrary& Bag() {
    return *SceneMgr::GetInstance().Current()->Get<SceneCardLibrary>();
  }

  Surroundings surroundings;
  Engine engine;
};

void OpenCardBag(benchmark::State& state) {
  Collector player(int(state.range(0)));
  std::minstd_rand chance;
  for (auto _ : state) {
    state.PauseTiming();
    SceneMgr::GetInstance().Reset();
    player.Frame();
    std::ranges::shuffle(GetModel<CardLibraryModel>().CardList(), chance);
    state.ResumeTiming();
    player.OpenBag();
  }
  state.counters["tiles in sight"] = double(player.engine.UiRoot().Below<CardItem>().size());
}

void ChangeCardTab(benchmark::State& state) {
  Collector player(int(state.range(0)));
  size_t turn = 0;
  for (auto _ : state) {
    Collector::Bag().RefreshOther(kCardGroupings[++turn % kCardGroupings.size()]);
    player.Frame();
  }
}

/// Scrolls up and down by a line in ten frames, as far as 20 cards reach by country.
void ScrollCardBag(benchmark::State& state) {
  Collector player(int(state.range(0)));
  Collector::Bag().RefreshOther(GROUP_TYPE::Country);
  player.Frame();
  const Ref<ScrollView> view = Collector::Bag().skin()->FirstBelow<ScrollView>();
  int frame = 0;
  for (auto _ : state) {
    view->MoveBy({0, frame++ % 100 < 50 ? 20 : -20});
    player.Frame();
  }
  state.counters["tiles"] = double(player.engine.UiRoot().Below<CardItem>(Sweep::All).size());
}

BENCHMARK(OpenCardBag)->Arg(20)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK(ChangeCardTab)->Arg(20)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK(ScrollCardBag)->Arg(20)->Arg(1000)->Unit(benchmark::kMillisecond);

const Limits limits{
    {"OpenCardBag/1000", 3, "OpenCardBag/20"},     {"OpenCardBag/20", Limit::Milliseconds{5}},
    {"ChangeCardTab/1000", 3, "ChangeCardTab/20"}, {"ChangeCardTab/20", Limit::Milliseconds{5}},
    {"ScrollCardBag/1000", 3, "ScrollCardBag/20"}, {"ScrollCardBag/20", Limit::Milliseconds{1}},
};

}  // namespace
}  // namespace game
