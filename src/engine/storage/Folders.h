#pragma once
#include <string>

namespace engine {

/// The folders in which the client keeps what must outlive it.
class Folders {
 public:
  /// The player's own folder for this client, below the desktop's folder for such data.
  static const std::string& Data();
  /// Each test and play has one of its own.
  static void SetData(std::string folder);
  /// Claims the data folder until this process ends, however it ends. Returns false when another
  /// process has it.
  [[nodiscard]] static bool Lock();
  /// The downloaded bundles.
  static std::string Bundles() { return Data() + "/KDMX"; }
};

}  // namespace engine
