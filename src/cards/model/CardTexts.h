#pragma once
#include "app/text/TextId.h"

// What is said about generals and line-ups.

namespace game {

inline constexpr TextId kGreatSkillWord{227};
inline constexpr TextId kBallSkillWord{228};
inline constexpr TextId kTalentWord{229};
inline constexpr TextId<1> kTimesReborn{3439};
inline constexpr TextId kPriorityWord{4297};
inline constexpr TextId<1> kAddsPriority{4277};
inline constexpr TextId kNobodyChosen{1008};
inline constexpr TextId kLineUpIsFull{3148};
inline constexpr TextId kAskUseUpPrecious{3435};

}  // namespace game
