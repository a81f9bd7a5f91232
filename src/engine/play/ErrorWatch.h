#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace engine {

/// Collects the error lines and guarded exceptions of a play, so that no failure goes unnoticed.
class ErrorWatch : public Referable {
 public:
  ErrorWatch();

  /// Lines that contain this text pass from now on. At least one has to come.
  void Expect(std::string text) { expected.push_back({std::move(text)}); }
  /// Error lines pass while the test holds. Exceptions never pass this way.
  void TolerateWhile(std::function<bool()> test) { tolerances.push_back(std::move(test)); }

  /// Throws `PlayFailure` if an unexpected line was logged since the last check.
  void Check();
  /// Throws `PlayFailure` if an expected line has not come.
  void CheckExpected() const;
  /// Drops all lines and expectations.
  void Clear();

 private:
  struct Expected {
    std::string text;
    bool hasCome = false;
  };
  struct Heard {
    LogLine line;
    bool isTolerated = false;
  };
  bool MarkExpected(const LogLine& line);

  std::vector<Heard> heard;
  std::vector<Expected> expected;
  std::vector<std::function<bool()>> tolerances;
};

}  // namespace engine
