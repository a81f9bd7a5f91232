#include "battle/Steering.h"

#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/PlayerData.h"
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

float P(const char* n, float d) { return getenv(n) ? atof(getenv(n)) : d; }
void Steer(TeamController& team) {
  const Battlefield3D& fight = team.fight();
  const auto balls = team.skillBalls();
  const Person* weakest = fight.GetHpPrtLowestPerson(team.team());
  if (!weakest) return;
  float left = 0;
  for (const Person* foe : fight.defenders) left += float(foe->personModel.hp());
  left /= float(weakest->personModel.attackDamage());
  const bool isLastWave = fight.round() + 1 >= fight.playerData.roundMax;
  const bool saves = !isLastWave && left < P("SAVE", 0);
  const bool savesGreat = !isLastWave && (left < P("SAVEG", 0) || fight.round() + 1 == P("HOLDW", 0));
  if (!savesGreat) team.TryUseComboSkill();
  const bool hurries = isLastWave && left < P("HURRY", 0);
  const bool isFull = balls.size() >= (isLastWave ? P("FULL3", 8) : P("FULL", 8));
  const bool needsHealing = weakest->personModel.hpPrt() < P("HEAL", 0.7f);
  std::string row;
  for (const TeamController::Ball& ball : balls) {
    const bool heals = ball->owner->personModel.generalInfo->profession == Heal;
    const bool isThree = ball->connectedPrev() && ball->connectedNext();
    const bool converts = ball->type == SkillBallModel::Type::Convert;
    const bool isDue = converts ? balls.size() >= P("CONV", 8) : heals ? (ball->IsGreatSkill() || isThree) && needsHealing : ball->IsGreatSkill() ? !savesGreat : isThree && !saves;
    if ((isDue || !ball->HasLivingOwner()) && team.UseSkillBall(ball->index(), true) > 0) return;
    row += char(converts ? '#' : ball->IsGreatSkill() ? '0' + ball->index() : 'a' + ball->owner->index);
  }
  if ((!isFull && !hurries) || saves || row.empty()) return;
  std::map<std::string, Plan> known;
  for (int slot = BestPlan(row, known).firstTap, tries = 0; tries < std::ssize(row); ++tries) {
    if (team.UseSkillBall((slot + tries) % int(row.size()), true) > 0) return;
  }
}

}  // namespace game
