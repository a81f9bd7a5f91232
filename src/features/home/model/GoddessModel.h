#pragma once
#include <vector>

#include "app/session/BaseModel.h"
#include "features/home/model/GoddessInfo.h"

namespace game {

struct OwnedGoddess {
  int g_id = 0, lv = 0, star = 0;
  bool is_war = false;
  int sup_lv = 0, sup_enhanced = 0;
};

/// The goddesses that the player has won, and the one who goes into battle with him.
class GoddessModel final : public BaseModel {
 public:
  std::vector<OwnedGoddess> allGoddessList;

  Event<> updateGetGoddess;
  /// The server has answered: with the goddess that was asked for, and whether it was done.
  using Outcome = Event<int, bool>;
  Outcome updateDoactivate, updateDouplv, updateDoupstar, updateDosetwar, updateUpSubLv,
      updateUpSubE;

  /// Returns null for one who is not won yet.
  OwnedGoddess* Owned(int id);
  /// Returns null if no goddess goes into battle.
  const OwnedGoddess* curGoddess() const;
  std::optional<GoddessStarInfo> GetCurWarGoddess() const;
  /// Returns the priority value of all of them, with their enhancements.
  int AddPriority() const;
  /// Returns what wins her, or her next star; nothing at her highest.
  std::optional<ItemData> NextStarNeed(const GoddessInfo& goddess);

  void UpdateGetGoddess(std::vector<OwnedGoddess> owned);
  /// Id 0 calls her back.
  void UpdateDosetwar(int id, bool isDone);
  void UpdateUpSubLv(int id, bool isDone);
  void UpdateUpSubE(int id, bool isDone);

 private:
  std::optional<OwnedGoddess> atWar;  // outlives a list that does not name her
};

}  // namespace game
