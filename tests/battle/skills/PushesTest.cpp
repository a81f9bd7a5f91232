/*
 * Checks skills that move units about, and thrusts and arrows whose strength depends on the
 * target, the talents or the order of hits. Positions and lives are both read, since a unit may be
 * hurt without being moved. Some tests make several casts at the same foes, so the expected lives
 * are running totals.
 */
#include "battle/SkillTest.h"

namespace game {

namespace {
// Keeps the order of the given list, so a test can name just the units it cares about and leave
// out the casters.
std::vector<int> LivesOf(const Persons& units) {
  std::vector<int> lives;
  for (const Person* unit : units) lives.push_back(unit->personModel.hp());
  return lives;
}
}  // namespace

TEST_F(SkillTest, APushGoesTowardEachTeamsOwnEndInHalfASecond) {
  Person &caster = fight.Attacker(), &mate = fight.Attacker({.x = 1}), &foe = fight.Defender();
  Cast(caster, "execute 20 ,0.3,0.2,2,9; select Other All; damage 1 Holy");
  fight.Advance(0.8f);
  // Both are moved by 2, the ally from 1 to -1 and the foe from 3 to 5, and both pay 100.
  EXPECT_NEAR(mate.x(), -1, 0.001);
  EXPECT_NEAR(foe.x(), 5, 0.001);
  EXPECT_EQ(Lives(), (std::vector{1000, 900, 900}));
}

TEST_F(SkillTest, AThrownUnitIsHelplessAndThenPaysForEachStretch) {
  Person &caster = fight.Attacker({.skills = {Skill("", 1902)}}), &foe = fight.Defender();
  Cast(caster, "execute 1906 2,2,1,0.5,2,1; select All Other; damage 0.1 Holy");
  EXPECT_TRUE(foe.personModel.forbidSkill());
  fight.Advance(0.6f);
  EXPECT_NEAR(foe.x(), 6, 0.001);
  EXPECT_FALSE(foe.personModel.forbidSkill());
  // The foe is moved by hand after the throw has ended, so that the way he covers on his own
  // counts too. The first argument 2 costs 200, and the other 30 lost are three blows of 0.1, 10
  // each.
  foe.MoveBy(-3.5f);
  fight.Advance(2.1f);
  EXPECT_EQ(Life(foe), 770);
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

TEST_F(SkillTest, AnImmuneUnitEndsTheThrowButThoseBeforeItFlyAndRecover) {
  Person &caster = fight.Attacker(), &before = fight.Defender(), &immune = fight.Defender();
  Person& after = fight.Defender();
  immune.personModel.AddCount(Condition::ImmuneControl, 1);
  Cast(caster, "execute 1906 1,2,1,0.5,2,1; select All Other");
  // The throw is over as soon as the immune unit is reached. All three still lose 100, but only
  // the one before him lands at 5, and he must be able to move again.
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
  fight.Advance(0.6f);
  EXPECT_EQ(Lives(), (std::vector{1000, 900, 900, 900}));
  EXPECT_EQ((std::vector{before.x(), immune.x(), after.x()}), (std::vector<float>{5, 3, 3}));
  EXPECT_FALSE(before.personModel.forbidMove());
  immune.personModel.AddCount(Condition::ImmuneControl, -1);
}

TEST_F(SkillTest, TheThrustIsHarderBelowTheMarkAndPaysABallOnlyWithTheTalents) {
  Person& plain = fight.Attacker({.skills = {Skill("", 1104)}});
  Person& gifted =
      fight.Attacker({.skills = {Skill("", 1102), Skill("", 1104), Skill("", 1106, "ball")}});
  const Persons foes{&fight.Defender({.hp = 3100, .hpMax = 10000}),
                     &fight.Defender({.hp = 2900, .hpMax = 10000})};
  int balls = 0;
  for (Person* caster : {&plain, &gifted}) {
    fight.On(caster->PersonEvent.ExecuteSkillAffectTargetFront,
             [&](auto&, int, Person&, const AffectInfo* affect) {
               balls += affect->executeId == 23 && affect->executeArgs[0] == "1106";
             });
    Cast(*caster, "execute 1106 1,0.3,3,1,2,0.5,1; select All Other");
  }
  // The first foe starts at 31 percent, above the mark of 0.3, and loses 100 a cast; the second
  // starts at 29 percent and loses 200 a cast. Both casters have talent 1104, but only the one
  // with 1102 and a ball skill as well brings a ball.
  EXPECT_EQ(LivesOf(foes), (std::vector{2900, 2500}));
  EXPECT_EQ(balls, 1);
}

TEST_F(SkillTest, TheThrustSpillsOverToTheTwoNearestEnemies) {
  const Persons foes{&fight.Attacker({.x = 2}), &fight.Attacker({.x = -3}),
                     &fight.Attacker({.x = 1}), &fight.Attacker()};
  Person& caster = fight.Defender({.skills = {Skill("", 1103)}});
  Cast(caster, "execute 1106 2,0,1,1,9,0.25,0; select Frontest Other");
  // The caster stands at 3 and thrusts at the foe at 2 for 200. A quarter of that, 50, goes to
  // each of the next two, at 1 and 0, and the one at -3 is out of it.
  EXPECT_EQ(LivesOf(foes), (std::vector{800, 1000, 950, 950}));
}

TEST_F(SkillTest, EachArrowIsHarderThanTheLastOnlyAfterAWindUp) {
  Person& caster = fight.Attacker({.skills = {Skill("", 1504)}});
  const Persons foes{&fight.Defender(), &fight.Defender(), &fight.Defender()};
  Cast(caster, "execute 1506 0,1,0.5; select All Other");
  EXPECT_EQ(LivesOf(foes), (std::vector{900, 900, 900}));
  Cast(caster, "rise loose 0.25; execute 1506 0,1,0.5; select All Other");
  fight.Advance(0.3f);
  // The losses are 100, 150 and 225, each 1.5 times the one before. The earlier cast without a
  // rise took a flat 100 from everyone.
  EXPECT_EQ(LivesOf(foes), (std::vector{800, 750, 675}));
}

}  // namespace game
