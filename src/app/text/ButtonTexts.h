#pragma once
#include "app/text/TextId.h"

// What buttons say.

namespace game {

inline constexpr TextId kOkText{50};       // answers a question
inline constexpr TextId kUnderstood{224};  // closes a message
inline constexpr TextId kYesDoIt{4260};    // spends something
inline constexpr TextId kCancelText{51};
inline constexpr TextId kClaim{222};
inline constexpr TextId kClaimed{2145};
inline constexpr TextId kBuy{223};
inline constexpr TextId kPay{2132};
inline constexpr TextId kQuit{1114};
inline constexpr TextId kDrawAgain{2088};
inline constexpr TextId kActivated{3649};
inline constexpr TextId kNotActivated{4224};
inline constexpr TextId kSignUp{3185};

}  // namespace game
