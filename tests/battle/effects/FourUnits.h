#pragma once
#include "battle/SkillTest.h"
#include "battle/control/TeamController.h"
#include "battle/model/BattleConstants.h"

namespace game {

/// No ball comes by the clock.
class EffectsTest : public SkillTest {
 protected:
  EffectsTest() { BattleConstants::Get().skillLaunchInterval = 1000; }
};

/// A fresh fight for one row of a table.
struct FourUnits {
  explicit FourUnits(std::vector<SkillRow> skills = {})
      : own(fight.Attacker(
            {.hp = 600, .hpMax = 1000, .general = 41, .skills = std::move(skills)})) {
    if (!own.personModel.activeSkill2) return;
    fight.Advance(0.6f);  // the first balls come
    fight.battle().attackController->RemoveAllSkillBall();
  }
  ~FourUnits() {
    fight.AllowLastingGains();
    EXPECT_THAT(fight.CloseBooks(), testing::IsEmpty());
  }

  std::vector<int> Lives() const {
    std::vector<int> lives;
    for (const Person* unit : {&own, &mate, &foe, &other}) lives.push_back(unit->personModel.hp());
    return lives;
  }

  PracticeFight fight;
  Person& mate = fight.Attacker({.x = -1, .general = 42});  // a man of Shu with a blade
  Person& foe = fight.Defender(                             // a woman of Wei who heals
      {.x = 3, .hp = 500, .attack = 200, .hpMax = 2000, .general = 57, .quality = 3});
  Person& other = fight.Defender({.x = 4.5f});
  Person& own;  // a man of Shu who heals, at 0
};

}  // namespace game
