#pragma once
#include "app/session/BaseModel.h"
#include "app/session/Watched.h"
#include "app/text/ItemData.h"

namespace game {

/// The treasure hunt as the server last told it.
class KingRichesModel final : public BaseModel {
 public:
  static constexpr int kOpen = 1, kDone = 2;  // of `curStatus`

  Watched<int, Always> curStage{this, "curStage"};
  Watched<int, Always> curStatus{this, "curStatus"};
  Watched<int, Always> tab{this, "tab"};  // emblems, for the raffle
  Watched<int, Always> supply{this, "supply"};
  int buffID = 0;  // bought for the next fight; 0 = no buff

  /// The number of the run. A card's wounds count only within the run that gave them.
  int AtkNum() const { return atk_Num; }
  void SetAtkNum(int run);
  /// Adds the supplies and emblems among the rewards.
  void Credit(const Items& rewards);

  // --- Who guards the present stage

  /// An NPC id or a card id, and its life in ten-thousandths.
  using Survivors = std::vector<std::pair<int, int>>;

  bool isPlayer = false;
  /// Reads "id:life|...", those who can still fight; "0" if nobody is hurt.
  void SetPlayerMen(const std::string& text);
  bool IsFullHP() const { return playerMen == "0"; }
  /// Returns nothing for "0" and for an empty text.
  const std::optional<Survivors>& survivors() const { return listed; }
  /// Returns a guard's life as a share of 1. Once anybody is listed, all others have fallen.
  float LifeOfGuard(int id) const;

 private:
  int atk_Num = 0;
  std::string playerMen;
  std::optional<Survivors> listed;
};

}  // namespace game
