#pragma once
#include "app/text/TextId.h"

// The captions of a piece of equipment.

namespace game {

inline constexpr TextId kEnchantCaption{3377};
inline constexpr TextId kHasNoEnchant{3378};
inline constexpr TextId kScoreCaption{3380};
inline constexpr TextId kForge{4458};
inline constexpr TextId<1> kRefiningLevel{4364};
inline constexpr TextId kFitsAll{3408};
inline constexpr TextId kRuneWords{3317};

}  // namespace game
