#pragma once
#include "app/Toolkit.h"
#include "features/activities/model/ActivityModel.h"
#include "ui/Args.h"

namespace game {

/// The event that a screen shows, as it was listed when the screen was made. A missing event has
/// empty texts and no entries, and has ended.
class ActivityView {
 public:
  explicit ActivityView(ActivityId id);
  /// The event that a screen was opened with as its first argument, else the listed one.
  ActivityView(const Args& args, ActivityId id);

  explicit operator bool() const { return record != nullptr; }
  /// Returns its value, split at "|".
  const TextParts& Value() const { return value; }
  /// Returns its description, with line breaks in place of their marks.
  std::string Content() const;
  /// Returns its start and end on the device's clock.
  std::string Period(const std::string& pattern, std::string_view dash = "-") const;
  std::string Name() const;
  UnixSeconds Start() const;
  UnixSeconds End() const;
  /// Makes the event read as ended for every screen that looks at its record.
  void MarkEnded() const;

 private:
  ActivityRecord record;
  TextParts value;
};

}  // namespace game
