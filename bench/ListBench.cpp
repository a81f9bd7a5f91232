#include <benchmark/benchmark.h>

#include "Limits.h"
#include "app/tools/Effects.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "support/WrittenAssets.h"
#include "ui/Components.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

struct NameRow : Row {
  Part<Label> name{this, "Name"};
};

class Screen final : public Row {
 public:
  List<NameRow> names{this, "Rows/Items"};
};

/// Scrolls a list by three rows in each frame, to and fro. A list of ten thousand entries may take
/// neither more time nor more objects than one of twenty.
void ScrollingList(benchmark::State& state) {
  WrittenAssets assets;
  assets.Write("List.skin.xml", R"(
    <skin><Panel/>
      <node name="Rows"><Panel depth="1" clip="0,0,540,480"/><ScrollView/>
        <node name="Items"><ItemList itemSize="540,48"/>
          <node name="Row"><Sprite size="540,44"/><TapBox/><node name="Name"><Label/></node></node>
        </node>
      </node>
    </skin>)");
  Engine game;
  AddAppTypes(game.Types());
  AddUiTypes(game.Types());
  Screen& screen = Skin::Make("List", game.UiRoot())->Attach<Screen>();
  const int count = int(state.range(0));
  int fills = 0;
  screen.names.Show(count, [&](NameRow& row, int i) {
    row.name->SetText(i);
    ++fills;
  });
  game.Step();
  ScrollView& view = *screen.names.Content().WrapScroll();
  float way = 144;
  for (auto _ : state) {
    const float place = screen.names.Place();
    if (place < 1) way = 144;
    if (place > float(std::min(count, 1000)) - 14) way = -144;
    view.MoveBy({0, way});
    game.Step();
  }
  state.counters["objects"] = double(game.ObjectCount());
  state.counters["rows a frame"] = double(fills) / double(state.iterations());
}
BENCHMARK(ScrollingList)->Arg(20)->Arg(10'000)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"ScrollingList/10000", 2, "ScrollingList/20"},
    {"ScrollingList/10000", "objects", 32},
};

}  // namespace
}  // namespace game
