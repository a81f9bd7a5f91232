#pragma once
#include "net/LogicBase.h"

namespace game {

/// Keeps `ActivityModel` up to date: at the login, and whenever the server has announced a change.
class LogicActivity final : public LogicBase {
 public:
  LogicActivity();

  void RefreshActivity() { server.Send(Msg::Reqactivity_Pb); }
  void UpdateDailyExpedition() { server.Send(Msg::Reqcycelchapter_Pb); }
  void UpdateAttempts() { server.Send(Msg::Reqgetwarhints_Pb); }

  /// Raised after each answer, also after a missing one.
  Event<> onRefreshActivityFinish, onDailyExpeditionFinish;

 private:
  void ReloadAt(int moment);

  Call reload;
};

}  // namespace game
