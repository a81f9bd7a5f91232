#pragma once
#include <vector>

#include "app/session/BaseModel.h"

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
  Event<> updateDosetwar;  // another one goes into battle

  /// Returns null when none does.
  const OwnedGoddess* curGoddess() const {
    const auto found = std::ranges::find(allGoddessList, true, &OwnedGoddess::is_war);
    return found == allGoddessList.end() ? nullptr : &*found;
  }
  void UpdateDosetwar(int id) {
    for (OwnedGoddess& goddess : allGoddessList) goddess.is_war = goddess.g_id == id;
    updateDosetwar.Raise();
  }
};

}  // namespace game
