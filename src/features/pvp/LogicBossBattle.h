#pragma once
#include "features/pvp/model/BossBattleModel.h"
#include "net/LogicBase.h"

namespace game {

/// Sends the world boss's requests, and turns their replies into the events of `BossBattleModel`.
class LogicBossBattle final : public LogicBase {
 public:
  enum InspireType { ForCoins = 1, ForGold = 2 };

  LogicBossBattle();

  void GetBossBattleInfo();
  void GetBossBattleBuyNeedGold() { server.Send(Msg::Reqbossbuynumneedgold_Pb); }
  void BossBattleInspire(InspireType inspireType);
};

}  // namespace game
