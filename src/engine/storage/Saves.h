#pragma once
#include <string>
#include <vector>

namespace engine {

/// Writes what the player must not lose, such as his roles and settings, on a thread of its own: no
/// frame waits for the disk. A file that cannot be written is tried again every few seconds. The
/// end of the program waits for all files, also if it comes in the midst of a frame.
class Saves {
 public:
  /// Takes a whole file over and returns at once. Of several versions only the last one may ever
  /// be written, and files keep no order: where one relies on another, call `Finish` in between.
  static void Write(const std::string& file, std::string bytes);
  /// Waits until all that was taken over is written, or has failed once more. Call it before such a
  /// file is read. Returns whether everything is on the disk.
  static bool Finish();
  /// Returns whether something could not be written so far.
  static bool AreFailing();
  /// Renames a file that cannot be read, so that nothing is written over it, and logs why. If that
  /// is not possible, throws what the player is to be told.
  static void SetAside(const std::string& file, const std::string& why);
  /// Returns the new paths of the files that were set aside since the last call.
  static std::vector<std::string> TakeSetAside();
  /// Drops what is still to be written below a folder that is about to be deleted.
  static void Forget(const std::string& folder);
};

}  // namespace engine
