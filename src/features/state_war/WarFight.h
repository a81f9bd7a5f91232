#pragma once
#include <functional>
#include <string>

#include "battle/BattleRun.h"
#include "net/ServerLink.h"

namespace game {

class WarResult;

/// A screen's battle in the state war, from its start until its result has been read.
class WarFight {
 public:
  explicit WarFight(Owner* screen) : run(screen), war(screen) {}

  /// `report` sends the end request; a battle that is given up is reported as lost.
  void Start(PlayerType type, int place, int city, const std::string& defender,
             std::function<void()> report);
  void EditLineUp();
  bool IsWon() const { return isWin; }
  /// Keeps the battle until the result has been read, even if the screen goes.
  void LeaveTo(WarResult& result);
  /// Takes the battle off the screen, if it is still there and still this screen's.
  void ClosePlayer();
  /// Takes any battle off the screen.
  static void CloseBattle();

 private:
  void SetFormatFinish();

  BattleRun run;
  WarLink war;
  bool isOn = false, isWin = false;
};

}  // namespace game
