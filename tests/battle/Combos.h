/*
 * Lets tests cast a skill as a combo: a trigger that holds the partners joins the list of their
 * team's controller first, and only then does the first partner cast, so partners can't be empty.
 */
#pragma once
#include "battle/SkillTest.h"
#include "battle/control/TeamController.h"
#include "battle/effects/SkillTriggerCombo.h"

namespace game {

class ComboTest : public SkillTest {
 protected:
  /// The first of the partners casts it.
  void CastTogether(const Persons& partners, const std::string& lines) {
    const SkillRow skill = Skill(lines, 1, "combo");
    const auto combo = std::make_shared<SkillTriggerCombo>(fight.battle(), *skill);
    combo->useComboPersons = partners;
    fight.battle().GetTeamController(partners.front()->team())->comboSkillList.push_back(combo);
    EXPECT_TRUE(fight.Cast(*partners.front(), skill));
  }
};

}  // namespace game
