#pragma once
#include <functional>
#include <string>

#include "engine/base/Log.h"
#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

/// Watches the log for the first error of a run, sends it to the web platform and shows it to the
/// player, as the start-up file asks. Then it keeps quiet.
class Report final : public Owner {
 public:
  /// Shows a text on the log panel; handed down by the floor that has panels.
  std::function<void(const std::string&)> showLog;

  /// Listens to the log from a second on.
  void Watch();
  /// Reports a failure that is no line of the log.
  void CustomLog(const std::string& message, LogLevel level = LogLevel::Error);

  std::string Describe() const override { return "the error report"; }

 private:
  void HandleLog(const std::string& message, const std::string& stackTrace, LogLevel level);
  void UpError(const std::string& text);
  Subscription watching;
};

}  // namespace game
