#pragma once
#include <span>
#include <variant>

#include "player/model/UnlockInfo.h"
#include "player/model/UserHintModel.h"
#include "ui/model/BtnId.h"

namespace game {

/// A button of the home scene that leads to a feature. It shows once that feature's screen exists.
struct HomeEntry {
  /// What the unlock rule decides.
  enum Guard { ShowAndClick, ShowOnly, ClickOnly };

  const char* button;
  std::variant<SceneType, PanelName> target;
  std::optional<int> arg = {};
  std::optional<UnlockId> unlock = {};
  Guard guard = ShowAndClick;
  const char* setting = nullptr;  // a client setting that hides it unless it is 1 or missing
  bool (*isWanted)() = nullptr;   // asked when there may be nothing behind it
  std::optional<Hint> hint = {};  // its red dot
  bool hintNeedsUnlock = false;
  std::optional<BtnId> guide = {};
  void (*enter)() = nullptr;  // in place of opening the target

  static std::span<const HomeEntry> All();

  bool IsShown() const;
  /// Returns the kind of lock mark that it wears: `UnlockInfo::showLock`, or 0 when it is open.
  int LockLook() const;
  bool IsDotLit() const;
  /// A locked feature tells why instead.
  void Enter() const;
};

}  // namespace game
