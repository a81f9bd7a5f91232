#pragma once
#include <source_location>
#include <string>
#include <string_view>

#include "app/log/TolanJson.h"

namespace game {

/// The developers' log. A line is written in debug mode alone, and only when its key is among the
/// filters of the start-up file: "Default", "Server", "Asset", "SDK" or "Player".
class Debugger {
 public:
  using Place = std::source_location;
  static void Log(std::string_view text, Place place = Place::current());
  static void LogWarning(std::string_view text, Place place = Place::current());
  static void LogError(std::string_view text, Place place = Place::current());

  static void LogAddKey(std::string_view key, std::string_view text,
                        Place place = Place::current());
  static void LogWarningAddKey(std::string_view key, std::string_view text,
                               Place place = Place::current());
  static void LogErrorAddKey(std::string_view key, std::string_view text,
                             Place place = Place::current());

  /// Lines without a key are written whenever debug mode is on.
  static void Logger(std::string_view text, Place place = Place::current());
  static void LoggerWarning(std::string_view text, Place place = Place::current());
  static void LoggerError(std::string_view text, Place place = Place::current());

  /// Returns any object as a text for a line.
  template <class T>
  static std::string ObjectToString(const T& object) {
    return TolanJson().ToJson(object);
  }

  /// Returns whether a line with this key would be written: asked before a long text is built.
  static bool Writes(std::string_view key);

  /// Called once at the start. Outside debug mode no key counts.
  static void Configure(bool debugMode, std::string_view loggerFilters);
  /// Errors are written in any mode and under any key from now on, so that plays fail on them.
  static void WriteAllErrors();
};

}  // namespace game
