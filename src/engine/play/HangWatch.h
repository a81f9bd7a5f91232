#pragma once
#include <string_view>

namespace engine {

/// Ends the process with a message when one frame of a play never ends. It counts the processor's
/// time, so a loaded machine does not set it off. There is one at a time.
class HangWatch {
 public:
  HangWatch();
  ~HangWatch();
  HangWatch(const HangWatch&) = delete;

  /// Sets what the message says that the play was doing.
  static void Describe(std::string_view doing);
  /// Starts the count anew.
  void Feed();
};

}  // namespace engine
