#include "battle/Steering.h"

#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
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

}  // namespace

void Steer(TeamController& team) {
  constexpr float kWounded = 0.7f;
  team.TryUseComboSkill();
  const auto balls = team.skillBalls();
  const Person* weakest = team.fight().GetHpPrtLowestPerson(team.team());
  const bool isFull = balls.size() + 1 >= BallRow::kLength;
  const bool needsHealing = weakest && weakest->personModel.hpPrt() < kWounded;
  std::string row;
  for (const TeamController::Ball& ball : balls) {
    const bool heals = ball->owner->personModel.generalInfo->profession == Heal;
    const bool isThree = ball->connectedPrev() && ball->connectedNext();
    const bool converts = ball->type == SkillBallModel::Type::Convert;
    const bool isDue = converts ? isFull : (ball->IsGreatSkill() || isThree) && (!heals || needsHealing);
    if ((isDue || !ball->HasLivingOwner()) && team.UseSkillBall(ball->index(), true) > 0) return;
    row += char(ball->IsGreatSkill() ? '0' + ball->index() : 'a' + ball->owner->index);
  }
  if (!isFull) return;
  std::map<std::string, Plan> known;
  for (int slot = BestPlan(row, known).firstTap, tries = 0; tries < std::ssize(row); ++tries) {
    if (team.UseSkillBall((slot + tries) % int(row.size()), true) > 0) return;
  }
}

}  // namespace game
