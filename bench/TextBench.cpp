#include <benchmark/benchmark.h>

#include <pugixml.hpp>

#include "Limits.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Xml.h"

namespace engine {
namespace {

/// A table of the size of the largest ones.
const std::string& Table() {
  static const std::string table = [] {
    std::string text = "<?xml version=\"1.0\"?>\n<root>\n";
    for (int i = 0; i < 5000; ++i) {
      text += Format(
          "<row id=\"{0}\" name=\"某某{0}\" lv=\"{1}\" rate=\"0.35\" need=\"1:{0}:5|2:7:{1}\"/>\n",
          i, i % 60);
    }
    return text + "</root>";
  }();
  return table;
}

void ReadTable(benchmark::State& state) {
  for (auto _ : state) {
    int64_t sum = 0;
    for (const Xml& row : Xml::Parse(Table())->Children()) {
      sum += ToInt(row.Get("id")) + ToInt(row.Get("lv")) + int64_t(row.Get("need").size());
    }
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(ReadTable)->Unit(benchmark::kMillisecond);

void ReadTableWithTheBareLibrary(benchmark::State& state) {
  for (auto _ : state) {
    int64_t sum = 0;
    pugi::xml_document document;
    document.load_buffer(Table().data(), Table().size());
    for (const auto& row : document.document_element().children()) {
      sum += row.attribute("id").as_int() + row.attribute("lv").as_int() +
             int64_t(std::string_view(row.attribute("need").value()).size());
    }
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(ReadTableWithTheBareLibrary)->Unit(benchmark::kMillisecond);

const Limits limits{{"ReadTable", 2.5, "ReadTableWithTheBareLibrary"}};

}  // namespace
}  // namespace engine
