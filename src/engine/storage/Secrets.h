#pragma once
#include <optional>
#include <string>

namespace engine {

/// Passwords, kept by the desktop's own secret service and never in a file of the client. Where no
/// such service runs nothing is kept, and the player types them again.
class Secrets {
 public:
  static void Keep(const std::string& name, const std::string& secret);
  static std::optional<std::string> Get(const std::string& name);
  static void Forget(const std::string& name);

  /// Lets nothing leave the process, which starts without secrets. For tests and plays.
  static void KeepInMemory();
};

}  // namespace engine
