#pragma once
#include "net/LogicBase.h"

namespace game {

/// Keeps the player's goddesses in step with the server.
class LogicGoddess final : public LogicBase {
 public:
  LogicGoddess();
  Event<> onGetGoddessFinish;
  void GetGoddessInfo();
};

}  // namespace game
