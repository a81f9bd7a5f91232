#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The wordings of a time that is left: from days to seconds, or from hours on within the last day.
struct TimeLeftTexts {
  TextId<4> days;
  TextId<3> hours;

  std::string For(int seconds) const;
};
inline constexpr TimeLeftTexts kPlainTimeLeft{TextId<4>{3536}, TextId<3>{3537}};
inline constexpr TimeLeftTexts kEventTimeLeft{TextId<4>{4379}, TextId<3>{4380}};

/// Returns the end of a moment's day in the server's calendar.
UnixSeconds MidnightAfter(UnixSeconds moment);

/// A label that counts down to the end of an event, and then says that it is over.
class EventClock {
 public:
  EventClock(SpriteBase* screen, std::string path) : label(screen, std::move(path)), left(screen) {}

  void Until(UnixSeconds end, TimeLeftTexts texts = kEventTimeLeft);

 private:
  Part<Label> label;
  Countdown left;
};

}  // namespace game
