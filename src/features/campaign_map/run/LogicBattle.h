#pragma once
#include "features/campaign_map/model/BattleModel.h"
#include "net/LogicBase.h"

namespace game {

/// Sends the requests of a run on the campaign map and keeps `BattleModel` up to date. It also
/// holds what the run's screens hand to one another.
class LogicBattle final : public LogicBase {
 public:
  LogicBattle();

  void ReqgetUserBattle() { server.Send(Msg::Reqgetuserbattle_Pb); }
  void StartBattle(int battlewarId, const std::vector<int>& members, bool isDouble);
  void ReqnextStep() { server.Send(Msg::Reqnextstep_Pb); }
  void Reqentrypoint() { server.Send(Msg::Reqentrypoint_Pb); }
  /// Reports the fight that is still on the screen.
  void EndWar(const std::string& atk, const std::string& dfd);
  void UseRelive(int recordId);
  void UseRange() { server.Send(Msg::Requserange_Pb); }
  void EndBattle() { server.Send(Msg::Reqendbattlewar_Pb); }
  void Reqgetbattlemem() { server.Send(Msg::Reqgetbattlemem_Pb); }
  void ReqGetBattleOverInfo() { server.Send(Msg::Reqgetoverbattle); }

  /// The records of the generals chosen for a run, each with whether he is in its line-up. Cards
  /// that are no longer owned are dropped first.
  std::map<int, bool>& GeneralDic();

  struct Team {
    int campaign = 0, number = 0;
    std::string letter;
  };
  struct Choice {
    int campaign = 0, difficulty = 0, level = 0;
  };
  Team TeamStr;         // the last one chosen
  Choice NowBattleId;   // the same
  bool IsAuto = false;  // one run follows another

 private:
  /// Handles a reply, and tells the model of one that is missing.
  template <class Reply, class Handler>
  void OnReply(ReplyId<GameServer, Reply> id, Handler handle);

  BattleModel& battleModel;
  std::map<int, bool> generals;
};

}  // namespace game
