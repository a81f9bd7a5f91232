#pragma once
#include <functional>

#include "app/device/NotificationManager.h"
#include "net/LogicBase.h"

namespace game {

/// Tells the seconds until the next free card draw, or nothing while that is unknown. The floor
/// with the cards puts it here.
struct FreeDrawClock {
  std::function<std::optional<int>()> secondsLeft = [] { return std::nullopt; };
};

/// Has the device remind the player of what becomes ready while the game is in the background. The
/// reminders are made anew each time it goes there, and dropped when it comes back.
class LogicNotification final : public LogicBase {
 public:
  /// Called when the player enters the game.
  void EnterGame();

 private:
  void Paused(bool inBackground) override;
  void Destroyed() override { Service<NotificationManager>().Dispose(); }

  void LoginFinishUpdate();
  void ActionFullPush();
  void CardBagFreePush();
  void ExploreEnd();
  void CarryOver();
  void GetAction();

  bool entered = false;
  int delayedSecond = 600;  // no reminder comes earlier than this
};

}  // namespace game
