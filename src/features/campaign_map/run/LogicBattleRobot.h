#pragma once
#include "app/Toolkit.h"
#include "net/LogicBase.h"

namespace game {

/// The auto mode of one run on the campaign map. The walk scene hears its events; the dialogs of
/// the points tell it to go on, or to stop.
class LogicBattleRobot final : public LogicBase {
 public:
  static LogicBattleRobot& GetInstance() { return GetLogic<LogicBattleRobot>(); }
  /// The seconds that it waits before each step.
  static double Pause() { return ClientConfig::GetFloat("BattleRobotSpeed", 1); }

  bool IsRobotOpen() const { return isOpen; }
  /// A new walk scene begins without it.
  void Registe() { isOpen = false; }
  void RobotStart() {
    isOpen = true;
    ++starts;
    switchedOn.Raise();
    RobotCallBack();
  }
  /// These two do nothing while it is off.
  void RobotCallBack() {
    if (isOpen) nextStep.Raise();
  }
  void RobotStop(bool withToast) {
    if (std::exchange(isOpen, false)) stopped.Raise(withToast);
  }

  /// Does something after the pause, if the auto mode is on now and stays on until then.
  static void AfterPause(Owner& owner, std::function<void()> step) {
    if (!GetInstance().IsRobotOpen()) return;
    owner.After(Pause(), [step = std::move(step), start = GetInstance().starts] {
      if (GetInstance().IsRobotOpen() && GetInstance().starts == start) step();
    });
  }

  Event<> switchedOn, nextStep;
  Event<bool> stopped;  // with whether the player is to be told

 private:
  bool isOpen = false;
  int starts = 0;
};

}  // namespace game
