/*
 * Checks skills that put units of their own on the field: troops that stay with their summoner and
 * doubles that join in his skills for a while. Both tests read the team list, where newcomers
 * stand behind older units.
 */
#include "battle/SkillTest.h"

namespace game {

TEST_F(SkillTest, NewTroopsOfTheCastersQualityReplaceHisOldOnes) {
  Person &caster = fight.Attacker({.quality = 3}), &ally = fight.Attacker({.quality = 3});
  fight.Defender({.x = 30});
  const std::string skill =
      "execute 58 Cloud/Steel|0|1,@88,5,1,1,2,0,1; point Caster 2; buff 1 gain 0; execute 23";
  for (Person* summoner : {&caster, &ally, &caster}) Cast(*summoner, skill);
  const Persons& team = fight.battle().attackers;
  // Three casts bring two troops each, but the caster's second cast removes his first pair: 2 + 6
  // - 2 = 6. The ally's troops then move up to index 2.
  ASSERT_EQ(team.size(), 6u);
  EXPECT_EQ(team[2]->creator, &ally);
  EXPECT_EQ(team[5]->personModel.npcId(), 8803);
  EXPECT_EQ(team[5]->x(), 2);
  EXPECT_EQ(BuffsOf(*team[5]), std::vector{1});
}

TEST_F(SkillTest, DoublesRepeatOnlyBallSkillsUntilTheyFall) {
  fight.AllowLastingGains();
  const std::string blow = "execute 17; select All Other; damage 1 Holy";
  Person &caster = fight.Attacker({.skills = {Skill(blow, 6, "ball")}}),
         &foe = fight.Defender({.x = 30});
  Cast(caster,
       "execute 67 2,,1,0,AttackDamagePct:-0.5,0.0001,1; select Caster; point Caster 1; point "
       "Caster 2");
  fight.Cast(caster, caster.personModel.skillDetailInfos.at(0));
  Cast(caster, blow);
  // The ball skill costs 100 from the caster and 50 from each double; the plain blow costs 100 and
  // is not repeated, which leaves 700.
  EXPECT_EQ(Lives(), (std::vector{1000, 1, 1, 700}));
  fight.Advance(2.5f);
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
  fight.Cast(caster, caster.personModel.skillDetailInfos.at(0));
  EXPECT_EQ(Life(foe), 600);
}

}  // namespace game
