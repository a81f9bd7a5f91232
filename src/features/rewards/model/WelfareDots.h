#pragma once
#include <vector>

#include "net/Messages.h"
#include "player/model/UserHintModel.h"

namespace game {

/// The ids of the rows of "wealReward".
namespace weal {
enum Entry {
  GroupSkills = 1,
  CountedEvents,
  NewServer,
  Login,
  Upgrade,
  FirstKill,
  Appraise,
  DayAction,
  VipInherit
};
}  // namespace weal

/// An entry of the welfare hub, its red dot, and whether something waits there.
struct WelfareDot {
  weal::Entry entry;
  Hint hint;
  bool waits;
};

std::vector<WelfareDot> WelfareDots(const Resgetwonderfulactivityhints_Pb& hints);

}  // namespace game
