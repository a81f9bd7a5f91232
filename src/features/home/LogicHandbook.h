#pragma once
#include "net/LogicBase.h"

namespace game {

/// Fetches which generals the player has collected.
class LogicHandbook final : public LogicBase {
 public:
  LogicHandbook();
  Event<> onRefreshFinish;
  void Refresh();
};

}  // namespace game
