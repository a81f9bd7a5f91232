#pragma once
#include <source_location>
#include <string>
#include <string_view>

#include "app/log/TolanJson.h"

namespace game {

/// The log of the work on files. Its lines begin with the time of day and the frame, so that what
/// takes long is seen: "09:05:03.7-235: ...".
class Logger {
 public:
  static inline bool enable = true;
  static inline bool addTime = true;

  using Place = std::source_location;
  static void Log(std::string_view text, Place place = Place::current());
  static void LogError(std::string_view text, Place place = Place::current());
  /// A list of any objects in one line.
  template <class... Objects>
  static void LogErrorOf(const Objects&... objects) {
    if (enable) LogError(ObjectToString(objects...));
  }

  template <class... Objects>
  static std::string ObjectToString(const Objects&... objects) {
    return (std::string() + ... + (TolanJson(TolanJson::AsTheyAre).ToJson(objects) + "  ,  "));
  }
  /// The text with the time before it.
  static std::string AddDT(std::string_view text);
};

}  // namespace game
