#pragma once
#include "battle/model/kinds/PlayerData.h"
#include "net/LogicBase.h"

namespace game {

class Player;

/// The door into a battle and out of it. It also remembers the player's speed and auto battle.
/// Features use it through a `BattleRun`.
class LogicPlayer final : public LogicBase {
 public:
  /// The battle on the screen; empty outside one.
  static Ref<Player> player();

  /// Restores the two choices of the player who has logged in.
  void Init();

  void Play(PlayerData playerData);
  void Stop();
  /// Ends this battle and begins another in its place. Those who follow it go on following.
  void FightAgain(PlayerData playerData);
  /// Gives the battle up without a result.
  void Break();
  /// Ends it at a logout, without a word to anybody.
  void Drop();

  Event<> onSetFormationFinish;  // the line-up was saved, or has another leader
  Event<> onBackInFormation;     // the player leaves without fighting
  Event<> onStartReady, onReadyFaild, onStartFight;
  Event<bool> onOver;  // with whether he has won; who hears it must bring about `Stop`
  Event<> onBreak;
  Event<> onStopped;  // the screen is gone, and no other battle follows

  // --- The player's choices

  int speed() const { return speedStep; }  // 0, 1 or 2
  void SetSpeed(int step);
  /// What holds in the present battle, which may force it on.
  bool autoMode() const;
  void SetAutoMode(bool value);
  /// Another player's line-up is fought by auto battle alone.
  bool IsAgainstPlayer() const;

  // All are false outside a battle. With `lockTip` a refusal tells why.
  bool CheckDoubleBtnEnable(bool lockTip) const;
  bool CheckTripleBtnEnable(bool lockTip) const;
  bool CheckAutoBtnEnable(bool lockTip) const;

 private:
  bool IsSetFight() const;
  void TryAddFriend() const;
  void CloseScreen();

  Ref<Player> screen;
  std::string musicRecoder;  // what played before the battle
  int speedStep = 0;
  bool wantsAuto = false;
};

}  // namespace game
