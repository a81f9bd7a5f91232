/*
 * Follows casters who leave their place during a skill, and checks where they are, what can hurt
 * them meanwhile and that they come back. Positions and lives are read between steps of the clock,
 * so each wait has to fall inside the phase it is meant for.
 */
#include "battle/SkillTest.h"

namespace game {

// The rider starts at x 3 and dashes 4 to -1, passing the foe at 1 on both ways, which costs it 2
// x 100. Only the strike after his return takes 100 from him.
TEST_F(SkillTest, ARideGoesOutAndBackUnhurtAndStrikesOnBothWays) {
  Person &foe = fight.Attacker({.x = 1}), &rider = fight.Defender();
  Cast(rider, "execute 1101 ,,dash,thrust,4,1,0.5,0.3; damage 1 Holy");
  fight.Advance(1);
  EXPECT_NEAR(rider.x(), -1, 0.15);
  EXPECT_EQ(fight.Hit(foe, rider, 5000).value(), 0);
  fight.Advance(1.3f);
  EXPECT_NEAR(rider.x(), 3, 0.15);
  EXPECT_TRUE(rider.personModel.immuneControl());
  fight.Advance(0.5f);
  fight.Strike(foe, rider);
  EXPECT_EQ(Lives(), (std::vector{800, 900}));
}

TEST_F(SkillTest, ALeapStrikesAsHeLandsAndEndsWhereItBeganEvenWhenBroken) {
  Person& caster = fight.Attacker({.x = 1});
  const Vector3 home = caster.position(), goal = fight.Defender().position();
  const std::string leap =
      "execute 34 Burst/Frost,1,4,45,Other,1; point CasterAttackTarget; damage 1 Holy";
  Cast(caster, leap);
  fight.Advance(0.25f);
  EXPECT_GT(caster.position().y, 0.3);
  // Breaking the cast in mid-air must put the caster back at once, or the second leap would start
  // from the wrong place. The broken leap deals nothing, so the 100 lost at the end is the second
  // one's.
  caster.personSkill.ClearAllSkillExecuters();
  EXPECT_EQ(caster.position(), home);
  Cast(caster, leap);
  fight.Advance(0.7f);
  EXPECT_EQ(caster.position(), goal);
  fight.Advance(1);
  EXPECT_EQ(caster.position(), home);
  EXPECT_EQ(Lives(), (std::vector{1000, 900}));
}

// 500 + 100 = 600 shows both rules: the blow of 100 did not land, and the second healing of 200
// was not given.
TEST_F(SkillTest, HeVanishesBeyondHarmAndComesBackWithTheFirstAffectOnly) {
  Person &caster = fight.Attacker({.hp = 500, .hpMax = 1000}), &foe = fight.Defender();
  Cast(caster, "execute 1402 Cloud/Steel,Petal/Steel,UnderFeet,1; point Caster 1; heal 1; heal 2");
  EXPECT_TRUE(caster.personModel.invisible());
  fight.Hit(foe, caster, 100, DamageType::Holy);
  fight.Advance(1.1f);
  EXPECT_FALSE(caster.personModel.invisible());
  EXPECT_EQ(Life(caster), 600);
}

CAST_CASES(
    Ambushes,
    {"TheEffectLastsAtLeastAsLongAsTheClip",
     "execute 1802 1,loose,Rain/Steel,0.1,0.4,2; select All Other; damage 1 Holy",
     {{1.3f, {900, 1000, 1000}}, {1.5f, {900, 800, 800}, true}, {1.75f, {900, 800, 800}, false}},
     {{}, {}}},
    {"WithoutAnEffectAtOnce",
     "execute 1802 1,loose,,0,0,2; select All Other",
     {{0.9f, {1000, 1000, 1000}}, {1.05f, {1000, 800, 800}, false}},
     {{}, {}}});

}  // namespace game
