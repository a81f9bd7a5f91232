#pragma once
#include "features/rewards/model/SignModel.h"
#include "net/LogicBase.h"
#include "net/Requests.h"

namespace game {

/// Sends the requests of the monthly sign-in, and hands their answers to `SignModel`.
class LogicSign final : public LogicBase {
 public:
  LogicSign();

  void GetSignInfo() { server.Send(Msg::Reqserversign_Pb); }
  /// Signs today.
  void Signing() { server.Send(Msg::Reqsign_Pb); }
  /// Makes up a missed day of the month, for gold.
  void GetOnlyDay(int day) { server.Send(Msg::Reqonlyday_Pb, OnlyDay(day)); }
  /// Claims the chest of so many signed days.
  void GetUseCountDayReward(int days) { server.Send(Msg::Requsecountday_Pb, OnlyDay(days)); }
  void VipSignIng(int vipDay) { server.Send(Msg::Reqvipsign_Pb, OnlyDay(vipDay)); }
};

}  // namespace game
