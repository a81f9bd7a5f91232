/*
 * Tests skills that take in part of the damage done to a unit and give it back later, next to
 * shields, a pull and a self-sacrifice. A blow is dealt while the skill holds, the clock runs past
 * the release, and the lives show both the share kept off and the share returned. Blows before,
 * during and after the hold mark its limits.
 */
#include "battle/Combos.h"
#include "battle/SkillTest.h"

namespace game {

namespace {
// Starts with a space and ends with a comma because it is joined between the executer's number and
// the numbers of each test.
const std::string kSponge = " guard,Shell/Gold,Body,strike,Burst/Gold,Body,1,";
}

// Half of each 1000 is absorbed, leaving 2000. The 1000 stored is capped at a tenth of the full
// 3000, so the foe loses 300. After the release a blow of 100 lands whole.
TEST_F(SkillTest, ASpongeAbsorbsUntilItsReleaseWhichHisFullLifeCaps) {
  Person &caster = fight.Attacker({.hp = 3000}), &foe = fight.Defender();
  Cast(caster, "execute 1601" + kSponge + "0.5,0.5,0.1,1");
  EXPECT_TRUE(caster.personModel.immuneControl());
  fight.Hit(foe, caster, 1000);
  fight.Advance(1.05f);
  fight.Hit(foe, caster, 1000);
  EXPECT_EQ(Lives(), (std::vector{2000, 1000}));
  fight.Advance(0.1f);
  fight.Hit(foe, caster, 100);
  EXPECT_EQ(Lives(), (std::vector{1900, 700}));
  fight.Advance(0.6f);
  EXPECT_FALSE(caster.personModel.immuneControl());
}

TEST_F(SkillTest, WithoutATargetTheSecondSpongeSpreadsMoreUpToTheLifeHeHasLeft) {
  Person &caster = fight.Attacker({.hp = 3000}), &foe = fight.Defender();
  fight.Defender();
  caster.personModel.AddCount(Condition::ForbidFind, 1);
  for (const char* cap : {"1", "0.1"}) {
    Cast(caster, "execute 1605" + kSponge + "1,0.5,0.5," + cap);
    fight.Hit(foe, caster, 1000);
    fight.Advance(2);
  }
  // Each blow stores 500. First it grows by half to 750 and is split between two foes, 375 each.
  // The second is capped at a tenth of the 2000 life left, so 200 gives 100 each.
  EXPECT_EQ(Lives(), (std::vector{2000, 1000 - 375 - 100, 1000 - 375 - 100}));
  caster.personModel.AddCount(Condition::ForbidFind, -1);
}

// Shares are cut to whole numbers blow by blow: 0.4 of 99 and of 51 store 39 + 20 = 59. Each foe
// takes double that, 118, undivided. The caster's own 100 is not sheltered.
TEST_F(SkillTest, AShelterStoresWholeSharesAndGivesAllToEach) {
  Person &caster = fight.Attacker(), &mate = fight.Attacker(), &foe = fight.Defender();
  fight.Defender();
  Cast(caster, "execute 106105" + kSponge + "2,0.4; select Other Self; select All Other");
  fight.Hit(foe, mate, 99);
  fight.Hit(foe, mate, 51);
  fight.Hit(foe, caster, 100);
  fight.Advance(1.2f);
  EXPECT_EQ(Lives(), (std::vector{900, 1000 - 59 - 30, 882, 882}));
}

TEST_F(SkillTest, AStunnedSpongeLosesItsStore) {
  Person &caster = fight.Attacker(), &foe = fight.Defender();
  Cast(caster, "execute 1601" + kSponge + "1,0.5,1,0");
  fight.Hit(foe, caster, 200);
  Lay(foe, caster, "buff 1 debuff 0.2; execute 6");
  fight.Advance(2);
  EXPECT_EQ(Lives(), (std::vector{900, 1000}));
}

TEST_F(ComboTest, ThePartnersShieldTakesItsShareUntilItIsFull) {
  Person &caster = fight.Attacker(), &partner = fight.Attacker({.x = 2}), &foe = fight.Defender();
  CastTogether({&caster, &partner}, "execute 100011 Flame/Jade,2,Burst/Jade,0.4,spell,0.3,0.1,9");
  EXPECT_EQ(fight.Hit(foe, partner, 200).value(), 200);  // it is still on its way
  fight.Advance(1.2f);
  EXPECT_TRUE(partner.actionSkill.looping());
  // The shield holds a tenth of 1000 life, so 100. It takes 30% of 200, which is 60, then the 40
  // that remain, then nothing, and the partner's loop ends with it.
  for (const int taken : {140, 160, 200}) EXPECT_EQ(fight.Hit(foe, partner, 200).value(), taken);
  EXPECT_FALSE(partner.actionSkill.looping());
}

// The far foe at 6 is nearest to the aimed point at 5.5 yet stays put, since reach is measured
// from the caster. The other two are drawn 1 towards that point, to 3 and 4.
TEST_F(SkillTest, AWhirlHoldsAndDrawsThoseNearTheCasterButOnlyDrawsTheImmune) {
  Person &caster = fight.Attacker(), &held = fight.Defender({.x = 2}), &immune = fight.Defender();
  Person& far = fight.Defender({.x = 6});
  immune.personModel.AddCount(Condition::ImmuneControl, 1);
  Cast(caster, "execute 102902 2,Zone/Curse,4,0.9; point Caster 5.5; damage 1 Holy");
  EXPECT_TRUE(held.personModel.forbidMove());
  EXPECT_FALSE(immune.personModel.forbidMove());
  fight.Advance(2.5f);
  EXPECT_EQ(Lives(), (std::vector{1000, 800, 800, 1000}));
  EXPECT_NEAR(held.x(), 3, 0.05);
  EXPECT_NEAR(immune.x(), 4, 0.05);
  EXPECT_EQ(far.x(), 6);
  EXPECT_FALSE(held.personModel.forbidMove());
  immune.personModel.AddCount(Condition::ImmuneControl, -1);
}

CAST_CASES(Upheavals,
           {"HeStrikesAroundHimAndDies",
            "execute 105902 whirl,1,Ring/Fire,0.7,3; damage 2 Holy",
            {{0.9f, {1000, 1000, 1000, 1000}, true}, {1.1f, {0, 1000, 800, 1000}, false}},
            {{.x = 3}, {.x = 5}},
            {{}, {}}});

}  // namespace game
