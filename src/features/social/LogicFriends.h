#pragma once
#include "battle/BattleRun.h"
#include "net/LogicBase.h"

namespace game {

/// What the player can do with another player from any screen. It goes on when that screen closes.
class LogicFriends final : public LogicBase {
 public:
  /// Sends a friend request, and tells the player once the server has taken it.
  void AskFriendship(const std::string& uid);
  /// Starts a friendly fight against his line-up.
  void Fight(const std::string& uid, const std::string& name);

 private:
  BattleRun fight{this};
};

}  // namespace game
