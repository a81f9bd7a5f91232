/*
 * Keeps a score for each general of one team who has a second active skill. A new ordinary ball
 * raises the scores of the living others, and the first in the pool to reach the price is offered
 * a convert ball. The pool holds plain pointers, so units have to leave it when they are
 * destroyed.
 */
#include "battle/control/ConvertSkillLauncher.h"

#include "battle/control/TeamController.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BattleConstants.h"

namespace game {

ConvertSkillLauncher::ConvertSkillLauncher(TeamController& controller)
    : teamController(controller) {
  BattleEvents& news = controller.fight().BattleEvent;
  On(controller.team() == Team::Attack ? news.AttackerCome : news.DefenderCome, [this] {
    for (Person* unit : teamController.fight().TeamOf(teamController.team())) AddPerson(*unit);
  });
  // The event brings units of either team; AddPerson sorts out the foreign ones.
  On(news.CallPerson, [this](Person& unit) { AddPerson(unit); });
  On(news.PersonDestroy, [this](Person& unit) {
    std::erase_if(pool, [&](const Score& score) { return score.unit == &unit; });
  });
}

void ConvertSkillLauncher::AddPerson(Person& unit) {
  if (unit.team() != teamController.team() || !unit.personModel.activeSkill2) return;
  // A unit that is reported twice keeps its one entry and the score it has.
  if (std::ranges::count(pool, &unit, &Score::unit) == 0) pool.push_back({&unit});
}

void ConvertSkillLauncher::OnBornSkillBall(const SkillBallModel& ball) {
  using enum SkillBallModel::Type;
  // Convert balls and great skills earn nobody a score.
  if (ball.type == Convert || ball.IsGreatSkill()) return;
  const BattleConstants& rules = BattleConstants::Get();
  for (Score& score : pool) {
    if (!score.unit->dead() && score.unit != ball.owner) score.value += rules.convertAdd;
  }
  if (offering) return;  // the convert ball's own birth has brought this one
  offering = true;
  const auto earned = std::ranges::find_if(
      pool, [&](const Score& score) { return score.value >= rules.convertCreateSpend; });
  Person* earner = earned == pool.end() ? nullptr : earned->unit;
  // When no ball is born the scores stay, so the next ordinary ball tries again.
  if (earner &&
      teamController.BornSkillBall(*earner, earner->personModel.activeSkill2.get(), 1, Convert)) {
    for (Score& score : pool) {
      // The earner starts from 0 and the others lose a share, rounded down: 7 at a rate of 0.5
      // becomes 3.
      score.value = score.unit == earner ? 0 : int(float(score.value) * rules.convertCreateReduce);
    }
  }
  offering = false;
}

}  // namespace game
