#pragma once
#include <initializer_list>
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
  /// Creates the data folder if it is missing, and returns the first path that is there but cannot
  /// be read: the folder itself, one of these files and folders in it, or a numbered text in one of
  /// those. Empty if all can be. What else lies there is the player's own.
  static std::string Unreadable(std::initializer_list<const char*> own);
  /// The downloaded bundles.
  static std::string Bundles() { return Data() + "/KDMX"; }
};

}  // namespace engine
