#pragma once
#include <source_location>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace engine {

enum class LogLevel { Log, Warning, Error, Exception };

struct LogLine {
  LogLevel level = LogLevel::Log;
  std::string text;
  std::string place;  // "File.cpp:12"
};

/// The log of the whole client. Any thread may write to it.
class Log {
 public:
  using Place = std::source_location;
  static void Write(std::string_view text, Place place = Place::current());
  static void Warn(std::string_view text, Place place = Place::current());
  static void Error(std::string_view text, Place place = Place::current());
  static void Exception(std::string_view text, Place place = Place::current());
  static void Add(LogLine line);

  /// Every line, told on the main thread. Nobody hears lines written while being told one.
  static Event<const LogLine&>& OnLine();

  /// Hands over what other threads have written since the last frame.
  static void DeliverFromThreads();

  /// Lines also go to the standard error stream, unless a test wants it quiet.
  static void PrintFrom(LogLevel lowest);
};

/// Runs one hook or handler; what it throws is logged with `what`, and the frame goes on.
template <class F>
bool Guarded(F&& run, const auto& what) {
  const auto name = [&]() -> std::string {
    try {
      return what();
    } catch (const std::exception&) {
      return "what has ended meanwhile";  // it may have ended itself before it threw
    }
  };
  try {
    run();
    return true;
  } catch (const std::exception& error) {
    Log::Exception(name() + ": " + error.what());
  } catch (...) {
    Log::Exception(name() + ": something unknown was thrown");
  }
  return false;
}

}  // namespace engine
