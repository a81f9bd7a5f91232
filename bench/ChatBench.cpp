/*
 * Measures two costs of the chat: masking forbidden words in a line, and keeping the chat panel
 * open under a flood of messages. The masking benchmark writes a table of 1000 words to a
 * temporary data folder for the filter, and stands beside a plain search for the same words. The
 * flood hands the chat logic one message for each engine step and compares its last 500 frames
 * with its first.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "Limits.h"
#include "Surroundings.h"
#include "app/tools/Effects.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "features/social/LogicChat.h"
#include "features/social/LogicChina.h"
#include "features/social/chat/PanelChat.h"
#include "ui/Components.h"
#include "ui/common/CommonScreens.h"

namespace game {
namespace {

constexpr int kPatterns = 1000;
// Contains forbidden word number 7, so both benchmarks meet one hit.
const std::string kLongChatLine =
    "编鞋织席也是本事，主公要不要来一双？买一双送一双，禁词7号也照卖不误。";

std::string ForbiddenWord(int number) { return Format("禁词{0}号", number); }

/// The yardstick: a plain search for each word.
void MaskLineBare(benchmark::State& state) {
  std::vector<std::string> words;
  for (int i = 0; i < kPatterns; ++i) words.push_back(ForbiddenWord(i));
  for (auto _ : state) {
    for (const std::string& word : words) benchmark::DoNotOptimize(kLongChatLine.find(word));
  }
}

/// Has to take less than 1 ms.
void MaskLine(benchmark::State& state) {
  char folder[] = "/tmp/benchXXXXXX";
  Folders::SetData(mkdtemp(folder));
  std::string table = "<bagwords>";
  for (int i = 0; i < kPatterns; ++i) table += "<word>" + ForbiddenWord(i) + "</word>";
  const bool isWritten = Files::Write(Folders::Bundles() + "/ClientDB.assetbundle",
                                      Archive::Pack({{"bagwords.xml", table + "</bagwords>"}}));
  Engine engine;
  LogicChina& filter = GetLogic<LogicChina>();
  // The last word must come back as a single star, which shows that the table is in use. Otherwise
  // the loop is skipped, as a filter without words would give a meaningless time.
  if (!isWritten || filter.ReplaceGagWord(ForbiddenWord(kPatterns - 1)) != "*") {
    state.SkipWithError("the words are not masked");
  }
  for (auto _ : state) benchmark::DoNotOptimize(filter.ReplaceGagWord(kLongChatLine));
  std::filesystem::remove_all(folder);
}

/// 10,000 lines into the open chat, one a frame. Memory and the time of a frame have to be at the
/// end what they were after the first 500.
void ChatFlood(benchmark::State& state) {
  constexpr int kLines = 10'000, kSample = 500;
  const Surroundings surroundings;
  Engine engine;
  AddAppTypes(engine.Types());
  AddUiTypes(engine.Types());
  AddCommonScreens(Screens::All());
  engine.Types().Add<WrapBoxManager>("WrapBox");
  const PanelChat& panel = Open<PanelChat>();
  const auto flood = [&](int lines) {
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < lines; ++i) {
      // The number starts at 9001 in each flood, so the last sample repeats the messages of the
      // first.
      GetLogic<LogicChat>().DoResChatInfo(
          Format("0|{0}|名字^2^3^g_41^{1}", 9001 + i, kLongChatLine));
      engine.Step();
    }
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start) /
           lines;
  };
  for (auto _ : state) {
    const double first = state.counters["first frames, us"] = flood(kSample).count();
    // The heap is read after the first 500 lines, so what the chat builds up to start with is not
    // counted as growth.
    const double heap = double(mallinfo2().uordblks);
    flood(kLines - 2 * kSample);
    state.counters["times slower"] = flood(kSample).count() / first;
    state.counters["bytes grown"] = double(mallinfo2().uordblks) - heap;
  }
  state.counters["rows"] = double(panel.skin()->Below<ChatItemBase>().size());
}

BENCHMARK(MaskLineBare)->Unit(benchmark::kMicrosecond);
BENCHMARK(MaskLine)->Unit(benchmark::kMicrosecond);
// One iteration only, since a second would take its first sample from a chat that is already
// flooded.
BENCHMARK(ChatFlood)->Iterations(1)->Unit(benchmark::kMillisecond);

const Limits limits{
    {"MaskLine", 15, "MaskLineBare"},
    {"ChatFlood", "bytes grown", 64 * 1024},
    {"ChatFlood", "times slower", 1.5},
};

}  // namespace
}  // namespace game
