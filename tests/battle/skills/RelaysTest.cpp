/*
 * Checks things that travel between units: a buff handed round, a line that leaps onward and a
 * missile that bounces. Each row varies what ends the journey, be it the number of passes, the
 * reach, a lapsed buff or the lack of a next unit.
 */
#include "battle/SkillTest.h"

namespace game {

// The buff hurts every 0.6 seconds and is passed on every second, so blows fall at 0.6, 1.6 and
// 2.6, and it is gone before another at 3.2. The line deals 400, 200 and 100 and ends where the
// next foe is 3 away with a reach of 2. The missile flies home after its second bounce, but when a
// third is allowed and nobody is left to take it, the cast ends there.
CAST_CASES(
    Relays,
    {"ABuffGoesRoundAndEndsWithTheCast",
     "execute 43 1,1,2; select Frontest Other; buff 1 debuff 0; execute 11 0,0.6; damage 1 Holy",
     {{0.9f, {1000, 900, 1000}}, {1.9f, {1000, 900, 900}, true}, {4, {1000, 800, 900}, false}},
     {{.x = 3}, {.x = 4}}},
    {"ABuffThatRunsOutIsNotPassed",
     "execute 43 1,1,2; select Frontest Other; buff 1 debuff 0.5; execute 23",
     {{0.6f, {1000, 1000, 1000}, false}},
     {{.x = 3}, {.x = 4}}},
    {"ALineFadesWithinItsReach",
     "execute 4401 Ribbon/Frost,0.3,Body,0.5,0,0.5,2,0,1,1,0; select Frontest Other; damage 4 Holy",
     {{0.1f, {1000, 600, 1000, 1000, 1000}, true}, {1.6f, {1000, 600, 800, 900, 1000}, false}},
     {{.x = 3}, {.x = 4.5f}, {.x = 6}, {.x = 9}}},
    {"ALineMayComeBack",
     "execute 4401 Ribbon/Frost,0.3,Body,0.2,3,1,2,0,0,1,0; select Frontest Other; damage 1 Holy",
     {{0.5f, {1000, 800, 900}, false}},
     {{.x = 3}, {.x = 4}}},
    {"BouncesOnceOnEachAndFliesHome",
     "execute 65 Flame/Steel,10,2,1; select All Other; damage 1 Holy",
     {{0.72f, {1000, 900, 900}, true}, {1.5f, {1000, 900, 900}, false}},
     {{.x = 5}, {.x = 5.5f}}},
    {"WithoutANextUnitItDoesNotFlyHome",
     "execute 65 Flame/Steel,10,3,1; select All Other; damage 1 Holy",
     {{0.72f, {1000, 900, 900}, false}},
     {{.x = 5}, {.x = 5.5f}}});

TEST_F(SkillTest, ALineSpendsStacksAndLeapsAtOnceFromARemovedUnit) {
  Person &caster = fight.Attacker(), &first = fight.Defender(), &second = fight.Defender({.x = 4});
  // Three stacks at 0.5 each raise the blow from 100 to 250. They are spent by the cast, yet the
  // second unit also loses 250, so the line keeps the bonus for its later leaps.
  for (int i = 0; i < 3; ++i) Lay(caster, caster, "buff 1 gain 0; execute 23; stacks 5; stays");
  Cast(
      caster,
      "execute 4401 Ribbon/Frost,0.3,Body,5,2,1,2,0,1,1,0.5; select Frontest Other; damage 1 Holy");
  EXPECT_EQ(Life(first), 750);
  EXPECT_THAT(BuffsOf(caster), testing::IsEmpty());
  fight.battle().DestroyPerson(first);
  EXPECT_EQ(Life(second), 750);
}

}  // namespace game
