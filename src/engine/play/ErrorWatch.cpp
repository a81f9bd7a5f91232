#include "engine/play/ErrorWatch.h"

#include "engine/play/PlayLine.h"
#include "engine/text/Format.h"

namespace engine {

ErrorWatch::ErrorWatch() {
  Log::OnLine().Add(*this, [this](const LogLine& line) {
    if (line.level < LogLevel::Error) return;
    const bool isTolerated = line.level == LogLevel::Error &&
                             std::ranges::any_of(tolerances, [](auto& test) { return test(); });
    heard.push_back({line, isTolerated});
  });
}

void ErrorWatch::Check() {
  Log::DeliverFromThreads();
  for (const auto& [line, isTolerated] : std::exchange(heard, {})) {
    if (MarkExpected(line) || isTolerated) continue;
    const char* kind = line.level == LogLevel::Exception ? "exception" : "error";
    throw PlayFailure(Format("unexpected {0}: {1} ({2})", kind, line.text, line.place));
  }
}

bool ErrorWatch::MarkExpected(const LogLine& line) {
  bool found = false;
  for (Expected& one : expected) {
    if (line.text.find(one.text) != std::string::npos) found = one.hasCome = true;
  }
  return found;
}

void ErrorWatch::CheckExpected() const {
  for (const Expected& one : expected) {
    if (!one.hasCome) throw PlayFailure("the expected error \"" + one.text + "\" has not come");
  }
}

void ErrorWatch::Clear() {
  heard.clear();
  expected.clear();
}

}  // namespace engine
