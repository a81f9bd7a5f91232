#pragma once
#include "app/text/TextId.h"

// What the player is told after he asked for something: that it is done, or why not.

namespace game {

inline constexpr TextId kPurchased{1150};
inline constexpr TextId kPurchaseMade{3221};
inline constexpr TextId kChanged{3068};
inline constexpr TextId kCopied{4139};
inline constexpr TextId kFriendshipAsked{3102};
inline constexpr TextId kTooLittleGold{203};
inline constexpr TextId kTooFewCoins{204};
inline constexpr TextId kTooFewSouls{2207};
inline constexpr TextId<1> kTooLittleOf{3328};
inline constexpr TextId<1> kTooFewOf{3432};
inline constexpr TextId kTooFewMaterials{3399};
inline constexpr TextId kSoldOutForGood{2189};
inline constexpr TextId kSoldOutToday{3169};
inline constexpr TextId kSoldOutTillTomorrow{2192};
inline constexpr TextId kBoughtAsManyAsAllowed{3526};
inline constexpr TextId kVipLevelTooLow{4095};
inline constexpr TextId kAtTopLevel{3118};
inline constexpr TextId kClearTheStageBefore{2049};
inline constexpr TextId kEventHasEnded{2022};
inline constexpr TextId kEventHasNotBegun{4400};
inline constexpr TextId kNothingWritten{4087};
inline constexpr TextId kDrawsHaveEnded{3535};

}  // namespace game
