/*
 * Checks skills by when their blows fall: repeated strikes, delayed pulses and bursts, and affects
 * dealt within the cast itself. Readings are taken just before and just after a blow is due, so
 * both its time and its size are pinned down. The tests after the tables look at what lives alone
 * cannot show, such as facing, pooled effects and scripted chance.
 */
#include "battle/SkillTest.h"

namespace game {

// With 3,1,0.5 the strikes fall at 1, 1.5 and 2 seconds, and the cast is over with the third. In
// the second row the first flag 0 denies the hits at 0.5 and 1 but not the one dealt at once. The
// skill at a point strikes at 0.5, 1.5 and 2.5 and then stays two more intervals, until 4.5. In
// the last row the foe at 5 dies at the first strike, and the one at 4.6, nearer than 4.4, takes
// the other two.
CAST_CASES(
    Flurries,
    {"EndsWithItsLastStrike",
     "execute 25 3,1,0.5,1|1|1|1; select All Other; damage 1 Holy",
     {{0.9f, {1000, 1000}}, {1.9f, {1000, 800}, true}, {2.1f, {1000, 700}, false}}},
    {"AStrikeAtOnceIsNotYetDeniedItsHit",
     "execute 25 3,0,0.5,0|1|1|1; select All Other; damage 1 Holy",
     {{1.1f, {1000, 900}, false}}},
    {"CritsCanBeDenied",
     "execute 25 1,0.1,0,1|0|1|1; select All Other; damage 1 Holy",
     {{0.2f, {1000, 900}}},
     {{}},
     {{.parts = {{PersonAttriKeyWrite::CritPercentBsc, 1}}}}},
    {"AtAPointItLingersForTwoIntervals",
     "execute 2901 Ring/Steel,1,3,0.5,1,1|1|1|1; select All Other; point Caster 1; damage 1 Holy",
     {{2.4f, {1000, 800}}, {4.4f, {1000, 700}, true}, {4.6f, {1000, 700}, false}}},
    {"ANeighbourTakesOverFromTheDead",
     "execute 2905 Ring/Steel,1,3,0.5,0.2,1|1|1|1; select Backest Other; point Caster 1; damage 1 "
     "Holy",
     {{0.8f, {1000, 1000, 900, 0}, true}, {1, {1000, 1000, 800, 0}, false}},
     {{.x = 4.4f}, {.x = 4.6f}, {.x = 5, .hp = 100}}});

// The second pulse picks the foe with 900 because the first has brought the other down to 700. The
// bursts centre on the foes at 3 and 4 with a radius of 1, so those two are caught by both and the
// foe at 5 only by the second. A resistance of 600 halves the rain's 200 unless its last argument
// is 1.
CAST_CASES(Delayed,
           {"OneStrikeAfterAWait",
            "execute 24 1; select All Other; damage 1 Holy",
            {{0.9f, {1000, 1000}, true}, {1.1f, {1000, 900}, false}}},
           {"TheSecondPulseChoosesAnew",
            "execute 1905 2; select MaxAttri Other,9; damage 3 Holy; damage 1 Holy",
            {{1.9f, {1000, 700, 900}, true}, {2.1f, {1000, 700, 800}, false}},
            {{}, {.hp = 900}}},
           {"EachBurstStrikesItsOwnArea",
            "execute 1406 Blaze/Curse,0,1,Ring/Curse,0,1,0.5,1; select FrontestMultiple Other,2; "
            "damage 1 Holy",
            {{1.4f, {1000, 1000, 1000, 1000}},
             {1.7f, {1000, 800, 800, 900}, true},
             {2.2f, {1000, 800, 800, 900}, false}},
            {{.x = 3}, {.x = 4}, {.x = 5}}},
           {"ARainThatPassesArmour",
            "execute 1505 Rain/Frost,1,0,2,1; select All Other",
            {{0, {1000, 800}, true}, {1.1f, {1000, 800}, false}},
            {{.parts = {{PersonAttriKeyWrite::PhysicalResistanceBsc, 600}}}}},
           {"ARainThatDoesNot",
            "execute 1505 Rain/Frost,1,0.5,2,0; select All Other",
            {{0.4f, {1000, 1000}}, {0.6f, {1000, 900}}},
            {{.parts = {{PersonAttriKeyWrite::PhysicalResistanceBsc, 600}}}}});

CAST_CASES(AtOnce,
           {"EachAffectHasItsOwnSelector",
            "execute 18 1|Burst/Gold|Body; select All Other; damage 1 Holy; select Backest Other; "
            "damage 2 Holy",
            {{0, {1000, 900, 700}, false}},
            {{.x = 3}, {.x = 5}}},
           {"OnlyTheFirstAffect",
            "execute 3303; select All Other; damage 1 Holy; damage 2 Holy",
            {{0, {1000, 900}, false}}});

TEST_F(SkillTest, ABurstEndsWhenAllHaveDiedBeforeIt) {
  Person &caster = fight.Attacker(), &foe = fight.Defender();
  fight.Defender({.x = 3.5f});
  Cast(caster,
       "execute 1406 Blaze/Curse,0,1,Ring/Curse,0,1,0.5,1; select Frontest Other; damage 1 Holy");
  // The chosen foe dies before the burst is due at 1.5 seconds. The cast must be gone by 1.2
  // although another enemy stands within the burst's radius of him.
  foe.ToDie();
  fight.Advance(1.2f);
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

TEST_F(SkillTest, HeTurnsTowardWhoeverSetItOff) {
  Person &caster = fight.Attacker(), &behind = fight.Defender({.x = -2});
  // The last argument is the unit that set off the cast, which is what the Trigger selector picks.
  // He stands at -2, behind the caster, so facing has to change.
  Cast(caster, "execute 27 0; select Trigger; damage 1 Holy", 1, &behind);
  EXPECT_FALSE(caster.faceRight());
  EXPECT_EQ(Life(behind), 900);
}

TEST_F(SkillTest, TheQualityOfEachUnitPicksTheEffectThatEachAffectShows) {
  Person& caster = fight.Attacker({.quality = 5});
  fight.Defender({.quality = 4});
  fight.Defender({.quality = 5});
  Cast(caster,
       "execute 3301 0,Burst/Gold|Body|1,Burst/Fire|Body|1; select All Other; damage 1 Holy; "
       "damage 2 Holy");
  EXPECT_EQ(Lives(), (std::vector{1000, 700, 700}));
  // Effects are counted in the pool once they are idle, so they must first have run out.
  fight.Advance(1.5f);
  EXPECT_EQ(fight.battle().pool.IdleCount("Effects/Burst/Gold"), 2);
  EXPECT_EQ(fight.battle().pool.IdleCount("Effects/Burst/Fire"), 0);
}

TEST_F(SkillTest, EachPoisonMaySpoilAHealing) {
  Person &caster = fight.Attacker(), &foe = fight.Defender({.hp = 100, .hpMax = 1000});
  Cast(caster, "execute 2603; select All Other");
  const auto healWith = [&](float draw) {
    Random().Script({draw});
    foe.personAffect.BeHpHealing(HpHealing{.creator = &foe, .target = &foe, .value = 100});
    return Life(foe);
  };
  // Each call adds to the life left by the one before. Without poison the low draw of 0.1 spoils
  // nothing; with it 0.44 does and 0.46 does not, which puts the chance between the two.
  EXPECT_EQ(healWith(0.1f), 200);
  Lay(caster, foe, "buff 1 debuff 5; like 2600; execute 2");
  EXPECT_EQ(healWith(0.44f), 200);
  EXPECT_EQ(healWith(0.46f), 300);
}

}  // namespace game
