#include <benchmark/benchmark.h>

#include <pugixml.hpp>

#include "engine/objects/Engine.h"
#include "engine/skins/Skin.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

constexpr int kRows = 50;  // of four nodes each

/// A screen as most are: a list whose rows have a ground, an icon, a name and a button.
std::string Screen() {
  std::string text = "<skin>\n";
  for (int i = 0; i < kRows; ++i) {
    const std::string y = std::to_string(-i * 92);
    text += "  <node name=\"Row" + std::to_string(i) + "\" at=\"0," + y + R"(">
    <Sprite atlas="Public/Atlases/Public" name="paper" type="Sliced" size="640,92"/>
    <TapBox/>
    <node name="Icon" at="-270,0"><Sprite atlas="Public/Atlases/Public" name="frame4" size="88,88"/></node>
    <node name="Name" at="-200,10"><Label text="No. 7" font="22" color="#2b1210" pivot="Left"/></node>
    <node name="BtnGo" at="220,0">
      <Sprite atlas="Public/Atlases/Public" name="btn_3_n" type="Sliced" size="140,58"/>
      <TapBox/>
      <PressSprite/>
    </node>
  </node>
)";
  }
  return text + "</skin>\n";
}

/// Making a skin of 200 nodes. "ratio" to parsing its bare XML: at most 5.
void MakeSkin(benchmark::State& state) {
  namespace fs = std::filesystem;
  const std::string shipped = fs::absolute(Resources::Folder());
  const fs::path folder = fs::temp_directory_path() / "skin-bench";
  fs::create_directories(folder);
  for (const char* name : {"Public", "kit"}) {
    fs::remove(folder / name);
    fs::create_directory_symlink(shipped + "/" + name, folder / name);
  }
  const std::string text = Screen();
  std::ofstream(folder / "Screen.skin.xml") << text;
  Resources::SetFolder(folder);

  using Time = std::chrono::steady_clock;
  Time::duration ours{}, theirs{};
  {
    Engine engine;
    Skin::Make("Screen", engine.UiRoot())->Destroy();
    engine.Step();
    for (auto _ : state) {
      const auto start = Time::now();
      const Ref<Object> made = Skin::Make("Screen", engine.UiRoot());
      const auto middle = Time::now();
      {
        pugi::xml_document document;  // gives its memory back, as whoever parses a file has it do
        benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
      }
      const auto end = Time::now();
      ours += middle - start;
      theirs += end - middle;
      state.PauseTiming();
      made->Destroy();
      engine.Step();
      state.ResumeTiming();
    }
  }
  state.counters["ratio"] = double(ours.count()) / double(theirs.count());
  Resources::SetFolder(shipped);
  fs::remove_all(folder);
}
BENCHMARK(MakeSkin)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
