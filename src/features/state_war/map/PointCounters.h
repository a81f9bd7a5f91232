#pragma once
#include "features/state_war/WarWidgets.h"

namespace game {

/// The three counters above the war map: action points and move points, which can be bought, and
/// exploit.
class PointCounters {
 public:
  explicit PointCounters(SpriteBase* screen) : screen(*screen), war(screen) {}

  /// Call this once the skin stands.
  void InitCoin();
  void Take(const PBCountry::Resgetusermain_Pb& user);
  void updateExploit(int feat);
  int Food() const { return food; }

  void ReqFood();
  void ReqToken();

 private:
  void SetFood(int points);
  void SetToken(int points);
  void ClickBuyBanch(WarPoints kind);
  void ReqBuyFood(int count);
  void ReqBuyToken(int count);

  SpriteBase& screen;
  WarLink war;
  int food = 0, token = 0, exploit = 0;
  int hadBuyFood = 0, hadBuyToken = 0;  // purchases today
  UnixSeconds tokenReqTime;             // when the next move point is due
  Call regeneration;

  Part<Label> labelFood{&screen, "Coin/Food/Count"};
  Part<Label> labelToken{&screen, "Coin/Token/Count"};
  Part<Label> labelExploit{&screen, "Coin/Exploit/Count"};
  Part<Object> addFood{&screen, "Coin/Food/btnAdd"};
  Part<Object> addToken{&screen, "Coin/Token/btnAdd"};
  CounterTip pressCoin{&screen, "Coin/pressLabel"};
};

}  // namespace game
