/*
 * Covers skills that wait for something to happen to their owner or his side: a blow, a dodge, a
 * death or a step. The shared fixture sets up the caster with an ally and two foes, so lives read
 * caster, ally, foe, other. Tests cast first, then provoke the event and move the clock to either
 * side of the time limit.
 */
#include "battle/SkillTest.h"

namespace game {

namespace {

class Vigils : public SkillTest {
 protected:
  void StandLast() { Cast(caster, "execute 5403 2,0.5,Shell/Curse,Body,2,Seal/Mark,HeadDummy,2"); }

  Person& caster = fight.Attacker();
  Person& ally = fight.Attacker();
  Person& foe = fight.Defender();
  Person& other = fight.Defender({.x = 5});
};

}  // namespace

// Life goes 1000 - 250 + 1000 = 1750, then down by 500 three times. It stops at 250, a quarter of
// the old maximum.
TEST_F(Vigils, BurnsDownToAMarkOfTheOldLife) {
  fight.AllowLasting(PersonAttriKeyWrite::HpMaxPct);
  Cast(caster, "execute 3603 Blaze/Fire,0,1,0,1,1,1,0.25,0.6,0,0");
  EXPECT_EQ(Life(caster), 1750);  // burnt by 250 before the gain, and by 500 from then on
  fight.Advance(4.1f);
  EXPECT_EQ(Life(caster), 250);
}

TEST_F(Vigils, TheSurvivorsGetTheSecondShare) {
  fight.AllowLasting(PersonAttriKeyWrite::AttackDamagePct);
  Cast(caster, "execute 3704 0.5,-0.25");
  EXPECT_EQ(ally.personModel.attackDamage(), 150);
  caster.ToDie();
  fight.Advance(2);
  EXPECT_EQ(ally.personModel.attackDamage(), 125);
  EXPECT_EQ(caster.personModel.attackDamage(), 150);
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

// The dodge gain lasts 1 s. The first blow is dodged and answered with 200; the second comes at
// 1.1 s, lands for 100 and gets no answer.
TEST_F(Vigils, OnlyDodgedBlowsAreAnswered) {
  Cast(caster,
       "execute 4002; add 1; damage 2 Holy; buff 1 gain 1; execute 2; raise DodgePercentBsc 1");
  fight.Strike(foe, caster);
  fight.Advance(1.1f);
  fight.Strike(other, caster);
  EXPECT_EQ(Lives(), (std::vector{900, 1000, 800, 1000}));
}

// The fatal blow leaves 1 life, and for 2 s even Holy damage cannot take it. At 2.1 s he dies
// without another blow.
TEST_F(Vigils, ALastStandEndsInDeath) {
  StandLast();
  fight.Hit(foe, caster, 400);
  fight.Hit(foe, caster, 5000);
  fight.Advance(1.9f);
  fight.Hit(other, caster, 5000, DamageType::Holy);
  EXPECT_EQ(Life(caster), 1);
  fight.Advance(0.2f);
  EXPECT_TRUE(caster.dead());
}

TEST_F(Vigils, TheKillersFallSavesHimOnce) {
  StandLast();
  fight.Hit(foe, caster, 5000);
  foe.ToDie();
  fight.Advance(3);
  // The 1 life left by the stand plus half of 1000.
  EXPECT_EQ(Life(caster), 501);
  fight.Hit(other, caster, 5000);
  EXPECT_TRUE(caster.dead());
}

TEST_F(Vigils, ABlowThatCannotHurtDoesNotUseUpTheLastStand) {
  StandLast();
  Lay(caster, caster, "buff 1 gain 1; execute 13 0,1,0");
  fight.Hit(foe, caster, 5000, DamageType::Magic);
  fight.Hit(foe, caster, 5000);
  EXPECT_EQ(Life(caster), 1);
}

// The watch runs from 0.5 s to 2.5 s. Moving 2.5 within it costs two whole steps of 100; the moves
// before and after it cost nothing.
TEST_F(Vigils, OnlyThoseWhoMoveBleed) {
  Cast(caster, "execute 48 0.5,2,1; select All Other; damage 1 Holy");
  foe.MoveBy(5);  // before the watch begins
  fight.Advance(0.6f);
  other.MoveBy(2.5f);
  fight.Advance(2.1f);
  other.MoveBy(2);
  fight.Advance(0.2f);
  EXPECT_EQ(Lives(), (std::vector{1000, 1000, 1000, 800}));
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

}  // namespace game
