#pragma once
#include <string>

namespace engine {

/// The folders in which the client keeps what must outlive it.
class Folders {
 public:
  /// The player's own folder for this client, below the desktop's folder for such data. Empty if
  /// the system does not say where his home is.
  static const std::string& Data();
  /// Each test and play has one of its own.
  static void SetData(std::string folder);
  /// Claims the data folder until this process ends, however it ends. Returns false when another
  /// process has it.
  [[nodiscard]] static bool Lock();
  /// Creates the data folder if it is missing, and returns the first path in it that cannot be
  /// read. Empty if all can be.
  static std::string Unreadable();
  /// The downloaded bundles.
  static std::string Bundles() { return Data() + "/KDMX"; }
};

}  // namespace engine
