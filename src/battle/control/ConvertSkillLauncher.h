#pragma once
#include <vector>

#include "engine/objects/Owner.h"

namespace game {

class Person;
class SkillBallModel;
class TeamController;

/// Makes up for bad luck: each ball of one general raises a score of all the others, and who has
/// waited long enough gets a convert ball.
class ConvertSkillLauncher final : public engine::Owner {
 public:
  explicit ConvertSkillLauncher(TeamController& teamController);
  void OnBornSkillBall(const SkillBallModel& ball);

 private:
  struct Score {
    Person* unit;
    int value = 0;
  };
  void AddPerson(Person& unit);

  TeamController& teamController;
  std::vector<Score> pool;
  bool offering = false;
};

}  // namespace game
