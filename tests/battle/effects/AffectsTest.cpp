/*
 * Checks what single affects, each written as a number with its parameters, do to life, attack,
 * buffs, targets, spirit and balls. The two table tests put a row's affect into one skill text,
 * let `own` cast it on the foe in a fresh FourUnits and compare the result with numbers worked out
 * from the starting values there, so changing those values shifts the expectations. The other
 * tests apply affects directly or through a timed buff, and let time pass to see pushes, silence
 * and growth wear off.
 */
#include "battle/effects/FourUnits.h"

namespace game {
namespace {

using AffectsTest = EffectsTest;

/// Each row is cast on the foe, who carries two stacks of the debuff 7.
constexpr char kOnMarkedFoe[] =
    "execute 17; select Trigger; add 7; add 7; {0}; buff 7 debuff 0; execute 23; stacks 5";

TEST_F(AffectsTest, ChangeLives) {
  struct Row {
    const char* affect;
    // Lives after the cast, where `own` began with 600 and the foe with 500. In the row for `17`,
    // 700 and 300 mean that 200 was dealt and half of it came back to the caster.
    int own, foe, other = 1000;
  };
  // Most damage is a multiple of the caster's attack of 100. For `21` the foe of quality 3 loses 3
  // * 100 + 7 = 307 and keeps 193; the factor 2 would have left 293.
  for (const Row& row :
       std::vector<Row>{{"1 0,70,Holy,5,0,0", 600, 425},
                        {"1 2,0.5,Holy,0,0,0", 600, 200},      // of the caster's life
                        {"1 5,0.25,Holy,0,1,1.5", 600, 350},   // 500, but at most 150
                        {"11 1,1,Holy,10,7,1,0.5", 600, 340},  // one stack counts
                        {"14 2,Holy", 600, 350},               // three quarters are lost
                        {"15 5.0625,Holy", 600, 298},          // two fifths are lost
                        {"17 1,2,Holy,0,0.5", 700, 300},
                        {"19 1,1,Holy,0,0,0,2", 600, 400, 900},
                        {"20 1,1,Holy,0,0,0,1,3", 600, 200},
                        {"20 1,1,Holy,0,0,0,2,3", 600, 400},
                        {"21 1,1,2,3,Holy,0,0,7", 600, 193},  // of higher quality
                        {"24 Holy,0.25,4,1", 600, 250},       // 500 * 2 / 4
                        {"24 Holy,0.25,4,0.125", 600, 375},
                        {"28 1,1,Holy,0,0,0,0,7,0.5,1", 600, 300},
                        {"34 1,1,Holy,0,0,0,0.5,0", 600, 400},  // not from hiding
                        {"35 1,1,2,Holy,0,5", 600, 295},
                        {"36 1,1,Holy,0,0,0,4|6,0.5", 600, 350},
                        {"37 1,1,Holy,0,0,0", 600, 340},  // from 3 away
                        {"2 5,0.25,10", 600, 1010},
                        {"2 7,0.5,0", 600, 1250},
                        {"31 1,1,0,0,0.5", 600, 650},
                        {"31 1,1,0,99,0.5", 600, 600},
                        {"2206 1,1,0,0.5,1", 600, 600},  // without the talent
                        {"9 0.25", 600, 1000},
                        {"25 0,30,0,1", 600, 560}}) {
    // Built anew for each row, so no damage carries over, and its destructor also checks the books
    // of that one fight.
    FourUnits field;
    field.fight.Cast(field.own, Skill(Format(kOnMarkedFoe, Format("affect {0}", row.affect))), 1,
                     &field.foe);
    // The fixed 1000 is the mate, whom no row may touch.
    EXPECT_EQ(field.Lives(), (std::vector{row.own, 1000, row.foe, row.other})) << row.affect;
  }
}

TEST_F(AffectsTest, ChangeAttributesAndBuffs) {
  struct Row {
    const char* affect;
    int attack;
    // Stacks of the debuff 7 left on the foe; two are laid before the affect runs, so 2 means it
    // removed none.
    size_t stacks = 2;
  };
  // The foe starts with 200 attack. Half of the caster's 100 makes 250 in the first row, while a
  // quarter off her own makes 150 in the second.
  for (const Row& row :
       std::vector<Row>{{"4 1,0.5,AttackDamageBsc,1", 250},
                        {"4 0,-0.25,AttackDamagePct,0", 150},
                        {"5 2,Self,2,10,AttackDamageBsc,0", 220},  // herself and her neighbour
                        {"5 1,Other,3.5,10,AttackDamageBsc,0", 210},
                        {"29 0,10,AttackDamageBsc,0,0,7,0.5,1", 220, 0},
                        {"33 2,1,AttackDamageBsc,30", 230},
                        {"33 1,1,AttackDamageBsc,30", 200},
                        {"7 2", 200},
                        {"7 3", 200, 0},
                        {"7 4,7", 200, 0},
                        {"7 5,7", 200, 1},
                        {"26 7", 200}}) {
    FourUnits field;
    field.fight.Cast(field.own, Skill(Format(kOnMarkedFoe, Format("affect {0}", row.affect))), 1,
                     &field.foe);
    // BuffsOf gives one entry for a stack, not one for a kind of buff, so its size counts the
    // stacks.
    EXPECT_EQ(std::pair(field.foe.personModel.attackDamage(), BuffsOf(field.foe).size()),
              std::pair(row.attack, row.stacks))
        << row.affect;
  }
}

TEST_F(AffectsTest, TauntThrowAndInterrupt) {
  FourUnits field;
  field.foe.SetAttackTarget(&field.own);
  field.fight.Affect(field.mate, field.foe, "10");
  EXPECT_EQ(field.foe.attackTarget(), &field.mate);

  // The wind-up of 0.5 seconds leaves time to break the cast before its damage lands.
  field.fight.Cast(field.foe, Skill("rise spell 0.5; execute 17; select All Other; damage 1 Holy"));
  field.fight.Affect(field.own, field.foe, "8,2");
  field.fight.Affect(field.own, field.foe, "16,1,0.25");
  EXPECT_TRUE(field.foe.personModel.forbidSkill());
  // Runs past the wind-up: had the cast survived, `own` would have lost life. The push has moved
  // the foe from 3 to about 4.
  field.fight.Advance(0.6f);
  EXPECT_NEAR(field.foe.x(), 4, 0.11f);
  EXPECT_EQ(Life(field.own), 600);

  // Two opposite pushes overlap here, and after 0.4 seconds neither may leave its ban on skills
  // behind.
  for (const char* push : {"16,1,0.25", "16,-1,0.25"})
    field.fight.Affect(field.own, field.foe, push);
  field.fight.Advance(0.4f);
  EXPECT_FALSE(field.foe.personModel.forbidSkill());
}

TEST_F(AffectsTest, SilenceAndSizeAreTakenBack) {
  Person &mage = fight.Attacker({.general = 45}), &blade = fight.Defender();
  const float size = mage.GetObject().Scale().x;
  for (Person* unit : {&mage, &blade}) {
    // Both units get the same buff, yet the silence takes hold of the mage alone.
    Lay(blade, *unit, "buff 1 debuff 1; execute 2; affect 13 1; affect 12 0.25");
  }
  EXPECT_TRUE(mage.personModel.forbidSkill());
  EXPECT_FALSE(blade.personModel.forbidSkill());
  EXPECT_FLOAT_EQ(mage.GetObject().Scale().x, size + 0.25f);
  fight.Advance(1.1f);
  EXPECT_FLOAT_EQ(mage.GetObject().Scale().x, size);

  Lay(blade, mage, "buff 1 debuff 1; execute 2; affect 13 1");
  // Death comes before the second of the buff is over, so the silence must be lifted by dying and
  // not by the clock.
  mage.ToDie();
  EXPECT_FALSE(mage.personModel.forbidSkill());
}

TEST_F(AffectsTest, GiveSpiritAndBalls) {
  FourUnits field({Skill("execute 17; select Caster", 5, "great"),
                   Skill("execute 17; select Caster", 6, "ball")});
  // Spirit goes up by 30 and down by 10, which leaves the 20 expected below.
  for (const char* affect : {"3,0,30", "32,-10", "23,0,2,1", "23,0,2,0", "30,6,1,2,1"}) {
    field.fight.Affect(field.own, field.own, affect);
  }
  // Balls are counted after a second; the long launch interval set by EffectsTest keeps the clock
  // from adding its own.
  field.fight.Advance(1);
  EXPECT_EQ(field.own.personModel.mp(), 20);
  const auto& balls = field.fight.battle().attackController->skillBalls();
  EXPECT_EQ(balls.size(), 5u);
}

}  // namespace
}  // namespace game
