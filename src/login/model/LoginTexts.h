#pragma once
#include "app/text/TextId.h"

// What is said on the road into the game.

namespace game {

inline constexpr TextId kNoAccount{1202};
inline constexpr TextId kNoPassword{1203};
inline constexpr TextId kServerIsSilent{1166};
inline constexpr TextId kNoConnection{1208};
inline constexpr TextId kNoticeNotLoaded{1134};

}  // namespace game
