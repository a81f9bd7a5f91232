#include "battle/Steering.h"

#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/kinds/PlayerData.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

constexpr float kWorthOfChain[] = {0, 1.5f, 4, 8};

struct Plan {
  float worth = 0;
  int firstTap = 0;
};

/// Finds the best order in which to spend a whole row, in which each letter stands for a general.
Plan BestPlan(const std::string& row, std::map<std::string, Plan>& known) {
  if (const auto found = known.find(row); found != known.end()) return found->second;
  Plan best;
  for (size_t slot = 0, length = 0; slot < row.size(); slot += length) {
    length = std::min({row.find_first_not_of(row[slot], slot), row.size(), slot + 3}) - slot;
    const float worth =
        kWorthOfChain[length] + BestPlan(std::string(row).erase(slot, length), known).worth;
    if (worth > best.worth) best = {worth, int(slot)};
  }
  return known[row] = best;
}

/// Returns how many blows the foes can still take; on the last wave, any number.
float BlowsLeft(const Battlefield3D& fight, const Person& striker) {
  if (fight.round() + 1 >= fight.playerData.roundMax) return INFINITY;
  float life = 0;
  for (const Person* foe : fight.defenders) life += float(foe->personModel.hp());
  return life / float(striker.personModel.attackDamage());
}

}  // namespace

void Steer(TeamController& team) {
  constexpr float kWounded = 0.6f, kWorthAThree = 6, kWorthAGreatSkill = 20;
  const auto balls = team.skillBalls();
  const Person* weakest = team.fight().GetHpPrtLowestPerson(team.team());
  if (!weakest) return;
  const float left = BlowsLeft(team.fight(), *weakest);
  const bool isFull = balls.size() + 1 >= BallRow::kLength;
  const auto isDue = [&](const SkillBallModel& ball) {
    if (!ball.HasLivingOwner()) return true;
    if (ball.type == SkillBallModel::Type::Convert) return isFull;
    if (!ball.IsGreatSkill() && !(ball.connectedPrev() && ball.connectedNext())) return false;
    if (ball.owner->personModel.generalInfo->profession == Heal) {
      return weakest->personModel.hpPrt() < kWounded;
    }
    return left >= (ball.IsGreatSkill() ? kWorthAGreatSkill : kWorthAThree);
  };

  if (left >= kWorthAGreatSkill) team.TryUseComboSkill();
  std::string row;
  for (const TeamController::Ball& ball : balls) {
    if (isDue(*ball) && team.UseSkillBall(ball->index(), true) > 0) return;
    row += char(ball->IsGreatSkill() ? '0' + ball->index() : 'a' + ball->owner->index);
  }
  if (!isFull || left < kWorthAThree) return;
  std::map<std::string, Plan> known;
  const int best = BestPlan(row, known).firstTap;
  for (int further = 0; further < std::ssize(row); ++further) {  // its owner may be silenced
    if (team.UseSkillBall((best + further) % int(row.size()), true) > 0) return;
  }
}

}  // namespace game
