#pragma once
#include "ui/Toolkit.h"

namespace game {

inline constexpr TextId kUnclaimedIsMailed{33008};

/// For a screen on which a claim still waits when the day turns: if its event ended with the day,
/// tells the player that the mail has brought what he had not claimed.
inline void TellOfUnclaimed(UnixSeconds end) {
  if (end <= ServerNow()) Done(kUnclaimedIsMailed);
}

}  // namespace game
