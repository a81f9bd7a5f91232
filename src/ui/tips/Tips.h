#pragma once
#include <functional>
#include <string>

#include "app/text/Localization.h"
#include "ui/tips/LogicTips.h"

// What a screen or controller says and asks in passing.
//
//     if (bought >= limit) return Warn(3526);
//     Confirm(*this, Text(3103), [this] { LeaveGuild(); });
namespace game {

inline void Warn(std::string text) {
  GetLogic<LogicTips>().AddTips(std::move(text), LogicTips::TipsType::Warning);
}
inline void Done(std::string text) {
  GetLogic<LogicTips>().AddTips(std::move(text), LogicTips::TipsType::Finish);
}

/// The same with a numbered text.
template <class... Args>
void Warn(int text, const Args&... args) {
  Warn(Text(text, args...));
}
template <class... Args>
void Done(int text, const Args&... args) {
  Done(Text(text, args...));
}

}  // namespace game
