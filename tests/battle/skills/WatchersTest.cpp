/*
 * Tests skills that keep listening after they are cast: to hits, crits, dodges, buffs, deaths and
 * the beings they call. A test usually gives units their talents or marks first, since a cast may
 * look them up at once, then sets off the event and compares lives, buffs and open casts. The
 * number of open casts on a unit shows whether a skill has cleaned up after itself. Expected
 * numbers rest on an attack of 100 and crits worth 150.
 */
#include "battle/SkillTest.h"
#include "battle/control/TeamController.h"

namespace game {
namespace {

using enum PersonAttriKeyWrite;

class Watchers : public SkillTest {
 protected:
  /// Returns a dummy that owns skills of these numbers, which do nothing themselves.
  static Dummy Talented(const std::vector<int>& ids, Dummy dummy = {}) {
    // The script is empty, so owning the number is all that counts, as for a skill that asks
    // whether its caster has a certain talent.
    for (const int id : ids) dummy.skills.push_back(Skill("", id));
    return dummy;
  }
  static int Attack(const Person& unit) { return unit.personModel.attackDamage(); }
  static size_t CastsOf(const Person& unit) { return unit.personSkill.skillExecuters.size(); }
  /// Lays a buff that does nothing.
  void Mark(Person& creator, Person& unit, int id, bool debuff = false) {
    // Allowing 9 stacks lets a test lay the same id several times and have them counted.
    fight.Buff(creator, unit, {.execute = "23", .id = id, .debuff = debuff, .stackLimit = 9});
  }
  void Slay(Person& unit) {
    unit.ToDie();
    // The wait gives whatever the death sets off time to run, so the next check sees the settled
    // state.
    fight.Advance(3);
  }
  /// Returns how many balls of a unit are born from now on. After 3 s they also come unasked.
  const int& BallsOf(Person& unit) {
    // Returns the fixture's counter by reference, so a test reads later births through the same
    // name. Call it before the event under test, and once, since each call adds another listener
    // to the one counter.
    fight.On(unit.PersonEvent.SkillHad, [this] { ++balls; });
    return balls;
  }

  const Dummy wounded{.hp = 500, .hpMax = 1000};
  const std::string blow = "execute 17; select Frontest Other; damage 1 Holy";
  int balls = 0;
};

// --- Strikes

TEST_F(Watchers, TheFollowUpDependsOnAGain) {
  // Only the blessed foe carries a gain. It takes 1 + 2 (300) where the other takes 1 + 3 (400),
  // so the gain picks the follow-up.
  Person &hero = fight.Attacker(), &blessed = fight.Defender();
  fight.Defender();
  Mark(blessed, blessed, 5);
  Cast(hero, "execute 1056; select All Other; damage 1 Holy; damage 2 Holy; damage 3 Holy");
  EXPECT_EQ(Lives(), (std::vector{1000, 700, 600}));
}

// Both casts hit both foes, but only the one with a rise of 0.2 s heals: half of the 100 dealt to
// the one marked foe, 500 to 550.
TEST_F(Watchers, MarkedUnitsHealOnlyAfterAWindUp) {
  Person &hero = fight.Attacker(wounded), &marked = fight.Defender();
  fight.Defender();
  Mark(hero, marked, 5);
  const std::string skill = "execute 101 5,0.5; select All Other; damage 1 Holy";
  Cast(hero, skill);
  Cast(hero, "rise - 0.2; " + skill);
  fight.Advance(0.3f);
  EXPECT_EQ(Lives(), (std::vector{550, 800, 800}));
}

// Two hits add 0.25 each. The 1 s of the effect starts after the rise of 0.2 s, so it still holds
// at 1.1 s and is gone at 1.3 s.
TEST_F(Watchers, LifeStealRisesWithEachHitAndFallsAtTheEnd) {
  Person &hero = fight.Attacker(), &marked = fight.Defender();
  Mark(hero, marked, 5);
  Cast(hero, "rise - 0.2; execute 105 5,0.25,1; select All Other; damage 1 Holy; damage 1 Holy");
  fight.Advance(1.1f);
  EXPECT_EQ(hero.personModel.Part(SuckBloodPercentPct), 0.5f);
  fight.Advance(0.2f);
  EXPECT_EQ(hero.personModel.Part(SuckBloodPercentPct), 0);
}

// Without talent 1002 the cast leaves neither buff nor listener. A second cast by the glutton must
// not open a second listener. Ending an attack on the prey gives gain 6 for 1 s, and the cast ends
// along with it.
TEST_F(Watchers, PreyFeedsOneCastUntilTheGainRunsOut) {
  Person &glutton = fight.Attacker(Talented({1002})), &plain = fight.Attacker();
  Person& prey = fight.Defender();
  const SkillRow bite = Skill(
      "execute 1006 5,6; select All Other; buff 5 debuff 0; execute 23; buff 6 gain 1; execute 23");
  fight.Cast(plain, bite);
  EXPECT_FALSE(prey.personBuff.HasBuff(5) || CastsOf(plain) > 0);
  fight.Cast(glutton, bite);
  fight.Cast(glutton, bite);
  EXPECT_EQ(CastsOf(glutton), 1u);
  glutton.SetAttackTarget(&prey);
  glutton.PersonEvent.AttackEnd.Raise();
  EXPECT_EQ(BuffsOf(glutton), std::vector{6});
  fight.Advance(1.1f);
  EXPECT_EQ(CastsOf(glutton), 0u);
}

// The marks lie on the plain unit throughout, yet his cast deals 103 and the hero's 253. What
// differs is that the hero owns skills 301 and 302.
TEST_F(Watchers, EachKindOfRallyCountsWithItsSkill) {
  Person &plain = fight.Attacker(), &hero = fight.Attacker(Talented({301, 302}));
  const Person& foe = fight.Defender();
  for (const int id : {7, 7, 3060, 306012, 306}) Mark(hero, plain, id);
  const std::string skill = "execute 303 1,7,0.5,1,8,30601,0.25,9999,4,3; select All Other";
  Cast(plain, skill);
  EXPECT_EQ(Life(foe), 897);
  Cast(hero, skill);
  EXPECT_EQ(Life(foe), 897 - 253);
}

// The first stage crits for 150 and heals 0.01 of 1000. The second, a second later, costs 300 and
// heals 0.1, after which the cast is closed.
TEST_F(Watchers, EachStageHasItsOwnGiftForACrit) {
  Person& hero =
      fight.Attacker(Talented({302}, {.hp = 500, .hpMax = 1000, .parts = {{CritPercentBsc, 1}}}));
  fight.Defender();
  Cast(hero,
       "execute 306 0,1,1,1|1,2,3; select All Other; damage 1 Holy; affect 9 0.01; affect 9 0.1");
  EXPECT_EQ(Lives(), (std::vector{510, 850}));
  fight.Advance(1.1f);
  EXPECT_EQ(Lives(), (std::vector{610, 550}));
  EXPECT_EQ(CastsOf(hero), 0u);
}

TEST_F(Watchers, HitsSpendTheBuffThatSharpensThem) {
  // The raised crit is still there when the test ends, so it has to be declared as lasting.
  fight.AllowLasting(CritPercentPct);
  Person& hero = fight.Attacker({.parts = {{CritPercentBsc, 1}}});
  fight.Defender();
  fight.Defender();
  for (const int id : {5, 5, 6, 6}) Mark(hero, hero, id);
  Cast(hero, "rise - 0.2; execute 3101 5|6,0.25,1; select All Other; damage 1 Holy");
  fight.Advance(0.3f);
  EXPECT_EQ(Lives(), (std::vector{1000, 700, 700}));
  EXPECT_EQ(hero.personModel.Part(CritPercentPct), 0.5f);
  EXPECT_EQ(BuffsOf(hero), std::vector{5});
}

TEST_F(Watchers, OnlyTheTalentPassesArmour) {
  Person &plain = fight.Attacker(), &hero = fight.Attacker(Talented({2903}));
  const Person& foe = fight.Defender({.parts = {{PhysicalDamageReductionBsc, 30}}});
  for (Person* caster : {&plain, &hero}) Cast(*caster, "execute 2906 2,1; select All Other");
  // The armour takes 30 off the plain unit's 200; the owner of 2903 deals the full 200.
  EXPECT_EQ(Life(foe), 1000 - 170 - 200);
}

// --- Rules about buffs

TEST_F(Watchers, EachBeatOfALaterBuffStrikesAgain) {
  // The burn on the far foe is older than the watch and sets nothing off. The later one beats
  // twice, and each beat strikes the backmost foe for 100. Far loses 200 + 20, the near one only
  // its own 20.
  Person &hero = fight.Attacker(), &foe = fight.Defender(), &far = fight.Defender({.x = 5});
  const std::string burn = "buff 1 debuff 0; execute 1 0,1,2; damage 0.1 Holy";
  Lay(hero, far, burn);
  Cast(hero, "execute 22 1,1; select Backest Other; damage 1 Holy");
  Lay(hero, foe, burn);
  fight.Advance(3);
  EXPECT_EQ(Lives(), (std::vector{1000, 980, 780}));
}

// The first block comes before there is a buff and uses up nothing. The 3 s in total are shared
// out a second at a time: buff 5 gets 2 and lasts to 3 s, buff 6 gets 1 and lasts to 2 s.
TEST_F(Watchers, BlocksLengthenBuffsUpToATotal) {
  Person &hero = fight.Attacker({.parts = {{BlockPercentBsc, 1}}}), &foe = fight.Defender();
  Cast(hero, "execute 5803 5|6,1,3");
  fight.Strike(foe, hero);
  for (const int id : {5, 6}) fight.Buff(hero, hero, {.execute = "23", .duration = 1, .id = id});
  for (int i = 0; i < 3; ++i) fight.Strike(foe, hero);
  fight.Advance(1.9f);
  EXPECT_EQ(BuffsOf(hero), (std::vector{5, 6}));
  fight.Advance(1);
  EXPECT_EQ(BuffsOf(hero), std::vector{5});
  fight.Advance(0.2f);
  EXPECT_EQ(BuffsOf(hero), std::vector<int>{});
}

// Two debuffs can be cleared, each healing 0.125 of 1000, so 500 becomes 750. What remains is the
// gain with the same id 5 and the debuff that refuses clearing.
TEST_F(Watchers, EachClearableDebuffHeals) {
  Person &hero = fight.Attacker(wounded), &foe = fight.Defender();
  for (const bool debuff : {true, true, false}) Mark(foe, hero, 5, debuff);
  fight.Buff(foe, hero, {.execute = "23", .id = 6, .debuff = true, .clearEnabled = false});
  Cast(hero, "execute 2205 0.125; select Caster; affect 7 3");
  EXPECT_EQ(Life(hero), 750);
  EXPECT_EQ(BuffsOf(hero), (std::vector{5, 6}));
}

// Ids 1 to 4 turn into 11 to 14, and 5, which has no partner in the list, just goes. The old count
// scales the new buff: three stacks of 2 lower the attack by 3 x 10, and two stacks of 1 stretch
// 1.2 s to 2.4 s, counted from the change at 0.5 s.
TEST_F(Watchers, StacksTurnIntoBuffsOfTheirCount) {
  Person &hero = fight.Attacker(), &foe = fight.Defender();
  for (const int id : {1, 1, 2, 2, 2, 3, 3, 4, 4, 5}) {
    fight.Buff(hero, foe,
               {.execute = "23", .id = id, .stackLimit = 20, .more = "<originalId>9</originalId>"});
  }
  Cast(hero,
       "execute 20801 9,1:11|2:12|3:13|4:14,Ring/Curse,1,0.5; select All Other; "
       "buff 11 debuff 1.2; execute 1 0,0.5,2; damage 0.1 Holy; "
       "buff 12 debuff 9; execute 2; raise AttackDamageBsc -10; buff 13 debuff 1; execute 6; "
       "buff 14 debuff 1.5; stacks 5; execute 11 0,1; damage 1 Holy");
  fight.Advance(0.7f);
  EXPECT_EQ(BuffsOf(foe), (std::vector{11, 12, 13, 14, 14}));
  EXPECT_EQ(Attack(foe), 70);
  fight.Advance(1.6f);
  EXPECT_EQ(BuffsOf(foe), (std::vector{11, 12, 13}));
  fight.Advance(1);
  EXPECT_EQ(Life(foe), 760);
}

// --- Stances and phases

TEST_F(Watchers, AHitTurnsTheStanceUntilHeIsLeftAlone) {
  fight.AllowLasting(PhysicalResistanceBreakPercentPct);
  // The first stance gives 30% more damage, the second takes 40% off. The strike at 1.1 s starts
  // the 2 s of peace anew, so at 3 s the hero still deals a plain 100 and by 3.2 s the first
  // stance is back.
  Person &hero = fight.Attacker(), &foe = fight.Defender();
  Cast(hero, "execute 203 Shell/Frost,Body,1,Aura/Fire,UnderFeet,1,2,0.4,0.5,0.3,0.5");
  EXPECT_EQ(fight.Strike(hero, foe).value(), 130);
  EXPECT_EQ(fight.Strike(foe, hero).value(), 60);
  fight.Buff(foe, hero, {.execute = "6", .duration = 2});
  fight.Advance(1.1f);
  EXPECT_FALSE(hero.personBuff.HasBuff(1));
  fight.Strike(foe, hero);
  fight.Advance(1.9f);
  EXPECT_EQ(fight.Strike(hero, foe).value(), 100);
  EXPECT_EQ(hero.personModel.Part(PhysicalResistanceBreakPercentPct), 0);
  fight.Advance(0.2f);
  EXPECT_EQ(hero.personModel.Part(PhysicalResistanceBreakPercentPct), 0.5f);
}

TEST_F(Watchers, ThreePlansTakeTurns) {
  Person& hero = fight.Attacker({.hp = 300, .skills = {Skill(blow, 6, "ball")}});
  Person& foe = fight.Defender();
  const int& born = BallsOf(hero);
  Cast(hero,
       "execute 2070101 2,1,1,0.5,2,0,3,2,0,4,Burst/Curse,Body,1,,0,,0,,0; select All All; "
       "buff <1;2;4> gain 0; execute 23; buff 3 gain 0; stacks 9; execute 23");
  // The events are raised by hand, so the foe needs no skills of its own to provoke the plan.
  for (int i = 0; i < 2; ++i) foe.PersonEvent.SkillRiseStart.Raise();
  EXPECT_EQ(Life(foe), 700);
  fight.Advance(1.1f);
  foe.PersonEvent.SkillLoopStart.Raise();
  EXPECT_EQ(Life(foe), 400);
  EXPECT_EQ(born, 0);
  fight.Advance(1.1f);
  EXPECT_EQ(BuffsOf(hero), std::vector{2});
  EXPECT_EQ(born, 1);
  fight.Advance(2);
  EXPECT_EQ(BuffsOf(hero), std::vector<int>{});
  for (int i = 0; i < 7; ++i) fight.Hit(hero, foe, 1);
  EXPECT_EQ(BuffsOf(foe), (std::vector{1, 4, 3, 3}));
  // By now 8.2 s have passed and buff 2 is back, which shows that the plans go round again.
  fight.Advance(4);
  EXPECT_EQ(BuffsOf(hero), std::vector{2});
}

// --- Watching a group

TEST_F(Watchers, EachDodgeSpendsADragonOnTheNeighbours) {
  // The nimble foe loses 100 to the cast itself and dodges the three strikes. Only two dragons are
  // there, so the neighbour at 4 takes 2 x 100, the third dodge does nothing, and 7 is out of
  // reach.
  Person &hero = fight.Attacker(), &nimble = fight.Defender({.parts = {{DodgePercentBsc, 1}}});
  fight.Defender({.x = 4});
  fight.Defender({.x = 7});
  Cast(hero,
       "execute 2501 Ring/Frost,UnderFeet,1,2,1,2,Burst/Frost,Body,0.5,Cloud/Frost,UnderFeet,1; "
       "select Frontest Other; damage 1 Holy; buff 1 gain 0; stacks 5; execute 23");
  for (int i = 0; i < 3; ++i) fight.Strike(hero, nimble);
  EXPECT_EQ(Lives(), (std::vector{1000, 900, 800, 1000}));
  EXPECT_EQ(CastsOf(hero), 1u);
  fight.Advance(0.6f);
  EXPECT_EQ(CastsOf(hero), 0u);
}

// The strike's 100 is worth 50 to the first cast and 25 to the second. With the healings of 1 that
// makes 551 before the end and 551 + 25 + 1 = 577 after it.
TEST_F(Watchers, WoundsHealTheSideEachSecondOrAtTheEnd) {
  Person &hero = fight.Attacker(wounded), &foe = fight.Defender();
  Cast(hero, "execute 3001 Aura/Jade,Petal/Jade,0.5,0.5,3,2; select All Other");
  Cast(hero, "execute 3001 Aura/Jade,Petal/Jade,0.5,0.25,3,1; select All Other");
  fight.Strike(hero, foe);
  fight.Advance(2.9f);
  EXPECT_EQ(Life(hero), 551);  // a healing of nothing still gives 1
  fight.Advance(0.8f);
  EXPECT_EQ(Life(hero), 577);
  EXPECT_EQ(CastsOf(hero), 0u);
}

// Counting his own side of two gives the hero 2 x 10 at once. The ally, who counts the other side,
// stays at 100 until a foe falls.
TEST_F(Watchers, OwnSideIsCountedAtOnceAndTheOtherWhenItChanges) {
  fight.AllowLasting(AttackDamageBsc);
  Person &hero = fight.Attacker(), &ally = fight.Attacker(), &foe = fight.Defender();
  fight.Defender();
  Cast(hero, "execute 28 Self,0,AttackDamageBsc,10; select Caster");
  Cast(ally, "execute 28 Other,1,AttackDamageBsc,1; select Caster");
  EXPECT_EQ(std::pair(Attack(hero), Attack(ally)), std::pair(120, 100));
  Slay(foe);
  EXPECT_EQ(std::pair(Attack(hero), Attack(ally)), std::pair(120, 102));
  Slay(hero);
  EXPECT_EQ(CastsOf(hero), 0u);
}

// --- Listening talents

TEST_F(Watchers, OnlyAComradesFallMakesHimGrow) {
  fight.AllowLastingGains();
  Person &hero = fight.Attacker(), &ally = fight.Attacker(), &foe = fight.Defender();
  fight.Defender();
  Cast(hero, "execute 4204 AttackDamageBsc,0,AttackDamagePct,25; select All All");
  Slay(foe);
  EXPECT_EQ(Attack(hero), 125);
  Slay(ally);
  EXPECT_EQ(Attack(hero), 175);
}

// Casts of skill 7 with size 2 and 1 lay those stacks; skill 9 is not on the list and lays none.
// The forced crit at size 3 clears them. Life confirms it: three plain hits of 100 and one crit of
// 150 leave 550.
TEST_F(Watchers, PlainHitsStackUntilAForcedCritClearsThem) {
  Person& hero = fight.Attacker();
  const Person& foe = fight.Defender();
  Cast(hero, "execute 4302 7|8,1,2,3; buff <1;2;3> gain 0; execute 23");
  Cast(hero, "execute 54 7,0,0,1");
  for (const int size : {2, 1}) fight.Cast(hero, Skill(blow, 7), size);
  fight.Cast(hero, Skill(blow, 9), 3);
  EXPECT_EQ(BuffsOf(hero), (std::vector{2, 1}));
  fight.Cast(hero, Skill(blow, 7), 3);
  EXPECT_EQ(BuffsOf(hero), std::vector<int>{});
  EXPECT_EQ(Life(foe), 550);
}

// The first cast crits for 150. With buff 5 on the caster the second deals a plain 100, so 750
// remain.
TEST_F(Watchers, ABuffSwitchesTheExtraCritOff) {
  Person& hero = fight.Attacker();
  const Person& foe = fight.Defender();
  Cast(hero, "execute 62 7,5,1,0,0");
  fight.Cast(hero, Skill(blow, 7));
  Mark(hero, hero, 5);
  fight.Cast(hero, Skill(blow, 7));
  EXPECT_EQ(Life(foe), 750);
}

TEST_F(Watchers, AttacksAndAffectsGiveBalls) {
  Person& hero = fight.Attacker({.skills = {Skill(blow, 5106, "ball")}});
  Person& foe = fight.Defender();
  Lay(hero, hero, "buff 1 gain 0; execute 5102 1,1");
  const int& born = BallsOf(hero);
  fight.Strike(hero, foe);
  Cast(hero, "execute 101 0,0; select All Other; damage 1 Holy; damage 1 Holy");
  // Stays below the 3 s after which balls come unasked. The three counted are one from the strike
  // and two from the affects of the cast.
  fight.Advance(2);
  EXPECT_EQ(born, 3);
}

// --- Marks and links

TEST_F(Watchers, ADeathSpreadsToTheNeighbours) {
  // The cast leaves the weak foe 50 of its 150, and the strike kills it. Its death deals 200 to
  // the neighbour at 4 but does not reach 7.
  Person &hero = fight.Attacker(), &weak = fight.Defender({.hp = 150});
  fight.Defender({.x = 4});
  fight.Defender({.x = 7});
  Cast(hero, "execute 100008 2; select Frontest Other; damage 1 Holy; damage 2 Holy");
  fight.Strike(hero, weak);
  EXPECT_EQ(Lives(), (std::vector{1000, 0, 800, 1000}));
}

// The first to fall comes back with a quarter of 1000. That uses up the cast, so the second stays
// at 0.
TEST_F(Watchers, OnlyTheFirstToFallRises) {
  Person &hero = fight.Attacker(), &first = fight.Attacker(), &second = fight.Attacker();
  fight.Defender();
  Cast(hero, "execute 70 9,1,2; select All Self; damage 1 Holy; affect 9 0.25");
  Slay(first);
  Slay(second);
  EXPECT_EQ(Lives(), (std::vector{900, 250, 0, 1000}));
}

TEST_F(Watchers, ALinkClearsItsBuffsWhenOneFalls) {
  Person &hero = fight.Attacker(), &ally = fight.Attacker();
  fight.Defender();
  const std::string link =
      "execute 7202 Ribbon/Gold,Body,Body,1,2,0; select Trigger; add 1; add 2; "
      "buff <1;2;3> gain 0; execute 23";
  // The same link is cast once for each of the pair, and each end gets a buff of its own. The
  // ally's fall must also strip the hero, who is still alive.
  Cast(hero, link, 1, &ally);
  Cast(hero, link, 1, &hero);
  EXPECT_EQ(std::pair(BuffsOf(hero), BuffsOf(ally)), std::pair(std::vector{1}, std::vector{2}));
  Slay(ally);
  EXPECT_EQ(BuffsOf(hero), std::vector<int>{});
}

// --- Called beings

class Sentinels : public Watchers {
 protected:
  /// Calls a stone guard that stands still, and returns it.
  Person& Call(Person& caller, const std::string& healAndDecay) {
    Cast(caller, "execute 7104 ,@86,0,1,1," + healAndDecay + ",0; point Caster 1");
    // Takes the last attacker as the newcomer, so the caller has to be an attacker and nobody else
    // may join in between.
    Person& guard = *fight.battle().attackers.back();
    guard.standsStill = true;
    return guard;
  }
};

// Calling a second guard destroys the first and leaves one open cast. The guard loses a quarter of
// its life each second, so half is left after 2.1 s and none after the next 7 s. The foe's huge
// life keeps it alive throughout.
TEST_F(Sentinels, OneAtATimeCrumblesAndHealsItsCaller) {
  Person &hero = fight.Attacker(wounded), &foe = fight.Defender({.hp = 100000});
  const Person& first = Call(hero, "0.5,0.25");
  Person& guard = Call(hero, "0.5,0.25");
  EXPECT_TRUE(first.destroyed());
  EXPECT_EQ(CastsOf(hero), 1u);
  const int dealt = fight.Hit(guard, foe, 101, DamageType::Holy).value();
  EXPECT_EQ(Life(hero), 500 + dealt / 2);
  fight.Advance(2.1f);
  EXPECT_NEAR(guard.personModel.hpPrt(), 0.5f, 0.01f);
  fight.Advance(7);
  EXPECT_EQ(CastsOf(hero), 0u);
}

// The same cast heals nothing before the guard is called. With the guard it gives 250, and the
// timed healing adds 0.125 of 1000 after 2 s. Once the guard is dead, another 5 s bring no more.
TEST_F(Sentinels, HealingNeedsALivingGuard) {
  Person& hero = fight.Attacker(wounded);
  fight.Defender();
  Cast(hero, "execute 4503 7,0,0.5,0; select Caster");
  Lay(hero, hero, "buff 1 gain 0; execute 4503 0.125,2");
  fight.Cast(hero, Skill(blow, 7), 2);
  EXPECT_EQ(Life(hero), 500);
  Person& guard = Call(hero, "0,0");
  fight.Cast(hero, Skill(blow, 7), 2);
  fight.Advance(2.1f);
  EXPECT_EQ(Life(hero), 500 + 250 + 125);
  fight.battle().DiePerson(guard);
  fight.Advance(5);
  EXPECT_EQ(Life(hero), 875);
}

TEST_F(Sentinels, CriticalAttacksOfBothGiveBalls) {
  fight.AllowLasting(CritPercentBsc);
  Person& hero = fight.Attacker({.skills = {Skill(blow, 4506, "ball")}});
  Person& foe = fight.Defender({.hp = 100000});
  const int& born = BallsOf(hero);
  Lay(hero, hero, "buff 1 gain 0; execute 4504 1,1");
  Person& guard = Call(hero, "0,0");
  fight.Strike(hero, foe);
  fight.Strike(guard, foe);
  fight.Hit(hero, foe, 10);
  // Without the gain that carries the skill, the guard still crits but no ball follows. The plain
  // hit of 10 gives none either, so two remain: one strike each from hero and guard.
  hero.personBuff.ClearAllGain();
  EXPECT_TRUE(fight.Strike(guard, foe).crit);
  fight.Advance(2);
  EXPECT_EQ(born, 2);
}

}  // namespace
}  // namespace game
