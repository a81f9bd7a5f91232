#pragma once
#include "features/campaign_map/model/DaliyListModel.h"
#include "net/LogicBase.h"

namespace game {

/// Keeps `DaliyListModel` up to date and claims what the errands have earned.
class LogicDaily final : public LogicBase {
 public:
  LogicDaily();

  void GetDailyData() { server.Send(Msg::Reqgeterrand); }
  void GetLivenessData() { server.Send(Msg::Reqgetuserlive); }
  void GetDaliyAttach(int errand);
  void GetLivenessReward(int threshold);
  /// Follows the errand's link, if the player has unlocked what it leads to.
  void GoToDaliy(int errand);

  /// Raised after each whole list.
  Event<> onGetDailyDataFinish;
  /// Raised when a claim was refused or got no answer.
  Event<> onClaimFailed;

 private:
  void Merge(const Resuperranditem_Pb& list);

  DaliyListModel& modelList;
};

}  // namespace game
