/*
 * Checks skills that bring new units into the fight: bands, doubles, revived allies and the rider
 * of a combo. The tests cast, often twice, and then read the attackers' list, where the newest
 * unit stands last and fallen or replaced ones keep their place. A distant defender keeps the
 * other side standing without disturbing the result.
 */
#include "battle/Combos.h"
#include "battle/SkillTest.h"

namespace game {

TEST_F(SkillTest, ANewBandOfHisQualityReplacesTheOld) {
  Person& caster = fight.Attacker({.quality = 3});
  fight.Defender({.x = 30});
  const Persons& team = fight.battle().attackers;
  const std::string call = "execute 21 ,@87,0,1,1,2,0; point Caster 1";
  Cast(caster, call);
  const Person* old = team.back();
  Cast(caster, call);
  // The caster, the replaced unit and the new one, which is why `old` can still be read. Its
  // successor's 8703 is made of the 87 in the line and the quality 3.
  ASSERT_EQ(team.size(), 3);
  EXPECT_TRUE(old->destroyed());
  EXPECT_EQ(team.back()->personModel.npcId(), 8703);
  EXPECT_EQ(team.back()->x(), 1);
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

TEST_F(SkillTest, ADoubleChangesSidesKeepsNoSkillsAndKillsTheOlder) {
  Person& caster = fight.Attacker();
  fight.Defender({.x = 30, .hp = 500, .general = 42, .skills = {Skill("")}});
  const Persons& team = fight.battle().attackers;
  const std::string call =
      "execute 23 ,0.5,5,1,0,AttackDamageBsc:-40,0.001,1; select All Other; point Caster 1";
  Cast(caster, call);
  Cast(caster, call);
  ASSERT_EQ(team.size(), 3);
  EXPECT_TRUE(team[1]->dead());
  const PersonModel& image = team[2]->personModel;
  EXPECT_EQ(image.hp(), 1);
  // The usual 100 less the 40 in the line.
  EXPECT_EQ(image.attackDamage(), 60);
  EXPECT_TRUE(image.skillDetailInfos.empty());
}

TEST_F(SkillTest, AFallenEnemyBringsBackAnAllyButNotTheLastToFall) {
  Person &caster = fight.Attacker(), &first = fight.Attacker({.x = -1, .hp = 800});
  Person &last = fight.Attacker({.x = -2}), &foe = fight.Defender(), &another = fight.Defender();
  fight.Defender({.x = 40, .hp = 90000});
  Cast(caster, "execute 2070102 0.25,1,Aura/Curse,UnderFeet; select All All");
  const Persons& team = fight.battle().attackers;
  // The order is the point of the test: `first` falls before `last`, and both before an enemy
  // does. The pause lets one death run its course before the next.
  for (Person* unit : {&first, &last, &foe, &another}) {
    unit->ToDie();
    fight.Advance(2);
  }
  ASSERT_EQ(team.size(), 4);
  EXPECT_TRUE(first.dead());
  // 600 is 800 less a quarter, so it was `first` who came back, as a new unit beside his own body.
  EXPECT_EQ(Life(*team.back()), 600);
  EXPECT_EQ(team.back()->creator, &caster);
  fight.AllowLasting(PersonAttriKeyWrite::HpMaxBsc);
}

TEST_F(ComboTest, TheCalledRiderHasAShareOfTheLifeThatThePartnersHaveLeft) {
  Person &caster = fight.Attacker({.hp = 400, .hpMax = 1000}), &partner = fight.Attacker();
  fight.Defender({.x = 30});
  const std::string call =
      "execute 100029 ,8801,0,0,1,0.5,7; point Caster 1; buff 7 gain 5; execute 12";
  CastTogether({&caster, &partner}, call);
  fight.Advance(1);
  CastTogether({&caster, &partner}, call);
  // The rider has (400 + 1000) * 0.5 = 700, and after two casts there is still only one.
  EXPECT_EQ(Lives(), (std::vector{400, 1000, 700, 1000}));
  EXPECT_EQ(BuffsOf(*fight.battle().attackers.back()), std::vector{7});
  fight.AllowLasting(PersonAttriKeyWrite::HpMaxBsc);
}

}  // namespace game
