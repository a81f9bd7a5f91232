#pragma once
#include "app/text/TextId.h"

// Numbers, spans of time and dates, as players read them.

namespace game {

inline constexpr TextId kTenThousandMark{199};
inline constexpr TextId kHundredMillionMark{200};
inline constexpr TextId<1> kLevelIs{231};
inline constexpr TextId kDays{37};
inline constexpr TextId kMinutes{39};
inline constexpr TextId kShortMinutes{3612};
inline constexpr TextId<1> kSoManyDays{234};
inline constexpr TextId<1> kSoManyHours{235};
inline constexpr TextId<1> kSoManyMinutes{4034};
inline constexpr TextId<1> kSoManySeconds{4035};
inline constexpr TextId<4> kDaysToSeconds{4425};
inline constexpr TextId<1> kDayNumber{2096};
inline constexpr TextId kEventDate{2020};
inline constexpr TextId kRoundDate{2134};
inline constexpr TextId kRankingDate{2221};
inline constexpr TextId kBonusDate{4008};
inline constexpr TextId kEnds{4009};
inline constexpr TextId kIsOver{3193};
inline constexpr TextId<1> kTimeNow{3335};

}  // namespace game
