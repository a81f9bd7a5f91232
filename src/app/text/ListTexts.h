#pragma once
#include "app/text/TextId.h"

// The captions of lists and rankings, and what stands in place of an entry.

namespace game {

inline constexpr TextId kNoneText{236};
inline constexpr TextId kRank{2028};
inline constexpr TextId kIsUnranked{4147};
inline constexpr TextId kBeyondTheRanking{2035};
inline constexpr TextId kVacant{2216};
inline constexpr TextId kInNoGuild{4144};
inline constexpr TextId kNobodyIsRanked{2029};
inline constexpr TextId kNoRankRewards{2027};
inline constexpr TextId kNoRecords{3112};
inline constexpr TextId kOwned{1314};
inline constexpr TextId<1> kWillCost{1283}, kPaidInAll{9201};
inline constexpr TextId kOwnRankIs{2240};
inline constexpr TextId kOwnGuildIs{2243};
inline constexpr TextId kNobodyHasFought{4201};

}  // namespace game
