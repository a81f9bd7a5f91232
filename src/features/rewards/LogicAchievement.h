#pragma once
#include "features/rewards/model/AchievementModel.h"
#include "net/LogicBase.h"
#include "net/Requests.h"

namespace game {

/// Sends the requests of the achievements, and announces those that the player has just completed.
class LogicAchievement final : public LogicBase {
 public:
  LogicAchievement();

  /// Asks for the states of a sub-type's achievements.
  void GetAchievement(int subType) { server.Send(Msg::Reqachievement_Pb, OnlyId(subType)); }
  /// Asks for the overview.
  void GetAchievementPandect() { server.Send(Msg::Reqgetachievementpandect_Pb); }
  void GetAchreward(int id) { server.Send(Msg::Reqgetreward_Pb, OnlyId(id)); }
  void GetAllAchReward() { server.Send(Msg::Reqdodecompose_ach_Pb); }

 private:
  void Announce(const Resupoverachievement_Pb& news);
  void RefreshOpenScene();
};

}  // namespace game
