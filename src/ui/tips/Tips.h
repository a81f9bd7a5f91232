#pragma once
#include <string>

#include "app/text/Localization.h"
#include "ui/tips/LogicTips.h"

// Toasts: `Warn` for a refusal, `Done` for a success.
//
//     if (bought >= limit) return Warn(kSoldOut);
//     Done(kSpellLearned, spell.name);
namespace game {

inline void Warn(std::string text) {
  GetLogic<LogicTips>().AddTips(std::move(text), LogicTips::TipsType::Warning);
}
inline void Done(std::string text) {
  GetLogic<LogicTips>().AddTips(std::move(text), LogicTips::TipsType::Finish);
}

template <int Arguments, class... Args>
void Warn(TextId<Arguments> text, const Args&... args) {
  Warn(Text(text, args...));
}
template <int Arguments, class... Args>
void Done(TextId<Arguments> text, const Args&... args) {
  Done(Text(text, args...));
}

}  // namespace game
