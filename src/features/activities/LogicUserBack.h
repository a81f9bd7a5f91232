#pragma once
#include "net/LogicBase.h"

namespace game {

/// Asks for the state of a returning player's week, and claims and buys in it.
class LogicUserBack final : public LogicBase {
 public:
  LogicUserBack();

  void RefreshGetUserBack() { server.Send(Msg::Reqgetuserback_Pb); }
  void RefreshGetBackLoginReward(int day);
  void RefreshBuyBackProp(int goods);
  void RefreshGetBackPayReward(int gold);
};

}  // namespace game
