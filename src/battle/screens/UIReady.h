#pragma once
#include "battle/model/kinds/StartReplies.h"
#include "ui/SpriteBase.h"

namespace game {

class Player;

/// The step between the line-up and the fight: it asks the server, and calls to arms for a second
/// while the first wave is prepared.
class UIReady final : public SpriteBase {
 public:
  explicit UIReady(Player& player);
  void ReqFight();

 private:
  void StartFight(const StartReplies& replies);
  void TryReadyDone();

  Player& player;
  Part<Object> fightAnimation{this, "KaiZhan"};
  bool answered = false, prepareCompelted = false;
};

}  // namespace game
