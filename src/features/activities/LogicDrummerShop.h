#pragma once
#include "net/LogicBase.h"

namespace game {

/// Hears that the wandering drummer has come, and announces him.
class LogicDrummerShop final : public LogicBase {
 public:
  LogicDrummerShop();
};

}  // namespace game
