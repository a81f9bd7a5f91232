#include <benchmark/benchmark.h>

#include <iostream>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <vector>

#include "Limits.h"

// Runs the benchmarks, and tells which figures are over their limits.
namespace {

std::vector<Limit>& All() {
  static std::vector<Limit> all;
  return all;
}

/// Work of the kind that fills the client's frames: small pieces of memory, and texts.
void Yardstick(benchmark::State& state) {
  constexpr int kRows = 50'000;
  std::string text = "<rows>";
  for (int i = 0; i < kRows; ++i) text += "<row id=\"" + std::to_string(i) + "\" name=\"长枪\"/>";
  text += "</rows>";
  for (auto _ : state) {
    pugi::xml_document document;
    benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
  }
}
BENCHMARK(Yardstick)->Unit(benchmark::kMillisecond);

/// Prints the table as always and keeps the figures.
class Figures final : public benchmark::ConsoleReporter {
 public:
  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) {
      const std::string name =
          run.run_name.function_name + (run.run_name.args.empty() ? "" : "/" + run.run_name.args);
      failed |= run.error_occurred;
      if (run.run_type != Run::RT_Iteration || run.error_occurred) continue;
      // Times that were measured otherwise than by the processor's clock are real ones.
      const bool isReal = !run.run_name.time_type.empty();
      seconds[name] = (isReal ? run.real_accumulated_time : run.cpu_accumulated_time) /
                      double(std::max<benchmark::IterationCount>(run.iterations, 1));
      for (const auto& [counter, value] : run.counters) counters[name + counter] = value;
    }
  }

  /// Returns whether the limit holds. A benchmark that was not asked for is not judged.
  bool Holds(const Limit& limit, bool wasAllAsked) {
    if (!seconds.contains(limit.name)) {
      if (wasAllAsked) std::cout << "No figure: " << limit.name << '\n';
      return !wasAllAsked;
    }
    const double figure = limit.counter.empty() ? seconds[limit.name] / seconds.at(limit.yardstick)
                                                : counters.at(limit.name + limit.counter);
    if (figure <= limit.most) return true;
    std::cout << "Over its limit: " << limit.name << ", " << figure << " "
              << (limit.counter.empty() ? "times " + limit.yardstick : limit.counter)
              << "; at most " << limit.most << '\n';
    return false;
  }

  bool failed = false;

 private:
  std::map<std::string, double> seconds, counters;
};

/// The benchmarks that were asked for, and the yardsticks of those with a limit.
std::string WithYardsticks(const std::string& asked) {
  std::string all = asked;
  for (const Limit& limit : All()) {
    if (!limit.yardstick.empty() && std::regex_search(limit.name, std::regex(asked))) {
      all += "|^" + limit.yardstick + "(/[a-z].*)?$";  // "/real_time" may follow
    }
  }
  return all;
}

}  // namespace

Limits::Limits(std::initializer_list<Limit> limits) {
  All().insert(All().end(), limits.begin(), limits.end());
}

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;
  Figures figures;
  const std::string asked = benchmark::GetBenchmarkFilter();
  benchmark::RunSpecifiedBenchmarks(&figures, WithYardsticks(asked));
  bool hold = !figures.failed;
  for (const Limit& limit : All()) hold &= figures.Holds(limit, asked == ".");
  return hold ? 0 : 1;
}
