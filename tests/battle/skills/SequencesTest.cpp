/*
 * Checks casts that run through several steps: waves of effects, timed sequences of affects,
 * channels with pulses, and drains that return wounds as healing. The readings follow each step
 * and then the end of the cast, which may come with the last blow, with a clip or with the fall of
 * a target. The closing tests cover interruption, death between affects and a guard that answers
 * hits.
 */
#include "battle/SkillTest.h"

namespace game {

// Strikes fall every 0.5 seconds from 0.5 on. With a blow due 0.7 after its wave and effects of
// 0.6, the last wave has no successor to keep the cast alive, so only two of three land. A count
// of 0 goes on without end: six strikes by 3.1 seconds.
CAST_CASES(
    Showers,
    {"EndsWithTheLastAffects",
     "execute 41 Pillar/Fire,0.6,0,0.5,2; select All Other; damage 1 Holy",
     {{0.45f, {1000, 1000}}, {0.55f, {1000, 900}, true}, {1.05f, {1000, 800}, false}}},
    {"LateAffectsAreDropped",
     "execute 41 Pillar/Fire,0.6,0.7,0.5,3; select All Other; damage 1 Holy",
     {{3, {1000, 800}, false}}},
    {"WithoutEnd",
     "execute 41 Pillar/Fire,0.6,0,0.5,0; select All Other; damage 1 Holy",
     {{3.1f, {1000, 400}, true}}},
    {"EachWaveChoosesAnew",
     "execute 42 Burst/Fire,0.4,0.2,0.5,2; select MaxHpPercent Other; damage 1 Holy",
     {{0.8f, {1000, 900, 1000}}, {1.3f, {1000, 900, 900}, true}, {1.5f, {1000, 900, 900}, false}},
     {{}, {}}});

// The delays 0, 0.5, 0 put the last two affects together at 0.5, 200 + 400. For 61 the moments may
// be written out of order: with 1,0.2 the first affect comes at 0.2 and the second at 1. In the
// last row the caster takes the second affect, and the third, due at 5, never comes because the
// cast is over by 2.
CAST_CASES(
    Sequences,
    {"DelaysCountFromTheStepBefore",
     "execute 39 0,0.5,0; select All Other; damage 1 Holy; damage 2 Holy; damage 4 Holy",
     {{0, {1000, 900}}, {0.45f, {1000, 900}, true}, {0.55f, {1000, 300}, false}}},
    {"EachStepHasItsSelector",
     "execute 59 0.5,1; select All Other; select Caster; damage 1 Holy; damage 2 Holy",
     {{1.45f, {1000, 900}, true}, {1.55f, {800, 900}, false}}},
    {"AClipThatEndsCutsTheRest",
     "execute 61 strike,0.2,0.8; select All Other; damage 1 Holy; damage 2 Holy",
     {{0.55f, {1000, 900}, true}, {1, {1000, 900}, false}}},
    {"ALoopLastsUntilTheLastMoment",
     "execute 61 whirl,1,0.2; select All Other; damage 1 Holy; damage 2 Holy",
     {{0.9f, {1000, 900}, true}, {1.05f, {1000, 700}, false}}},
    {"WavesGoByTheirTimesUntilTheThirdClip",
     "execute 7401 "
     "1|0.3|5,strike|thrust|roar,Slash/Steel:Burst/Steel||Ring/Steel,Body:Body||UnderFeet; select "
     "All Other; select Caster; select All Other; damage 1 Holy; damage 2 Holy; damage 4 Holy",
     {{0.4f, {1000, 900}}, {1.7f, {800, 900}, true}, {2, {800, 900}, false}, {6, {800, 900}}}});

// The second row asks for no pulses, yet one still strikes at 0.5 seconds.
CAST_CASES(
    Pulses,
    {"AChannelClosesWithItsGesture",
     "execute 68 channel,spell,Aura/Jade|UnderFeet,2,1,0.25; select All Other; damage 1 Holy",
     {{0, {1000, 900}}, {0.8f, {1000, 800}, true}, {0.95f, {1000, 800}, false}}},
    {"AChannelPulsesAtLeastOnce",
     "execute 68 channel,,,0,0,0.5; select All Other; damage 1 Holy",
     {{0.45f, {1000, 1000}}, {0.55f, {1000, 900}, false}}});

// The first drain wounds for 150 + 250 and returns half the sum, 200. Drinking before the wound
// has fallen returns nothing. For 5901 two wisps come home, each healing half of the latest wound:
// the foes lose 200 and 100, so each wisp brings 50 and the caster gains 100 a pulse. In the last
// row the cast closes with its dead target and does not turn to the foe at 5.
CAST_CASES(
    Drains,
    {"DrinksAShareOfTheSum",
     "execute 3602 Aura/Curse,0,0.5,Petal/Jade,0,0.5,Burst/Curse,Body,0.4,0.2,0.2,6,0.5,0.5; "
     "select All Other",
     {{0.3f, {100, 850, 750}}, {0.9f, {300, 850, 750}, true}, {1.2f, {300, 850, 750}, false}},
     {{.x = 3}, {.x = 5}},
     {{.hp = 100, .hpMax = 1000}}},
    {"DrinksNothingBeforeTheWound",
     "execute 3602 Aura/Curse,0,0.2,Petal/Jade,0,1,Burst/Curse,Body,0.4,0.8,0.2,1,1; select All "
     "Other",
     {{1.5f, {100, 900}, false}},
     {{}},
     {{.hp = 100, .hpMax = 1000}}},
    {"EachWispHealsByTheLatestWound",
     "execute 5901 "
     "channel,Aura/Curse,0,1,Burst/Curse,Body,0.4,Flame/Curse,10,Petal/"
     "Jade,0,1,spell,2,1,2,Physical,0.5; select All Other",
     {{1.05f, {100, 800, 900}},
      {1.7f, {200, 800, 900}},
      {2.7f, {300, 600, 800}, true},
      {3.3f, {300, 600, 800}, false}},
     {{}, {.parts = {{PersonAttriKeyWrite::PhysicalDamageReductionBsc, 100}}}},
     {{.hp = 100, .hpMax = 1000}}},
    {"ClosesWhenItsTargetHasFallen",
     "execute 5901 "
     "channel,Aura/Curse,0,1,Burst/Curse,Body,0.4,Flame/Curse,10,Petal/"
     "Jade,0,1,spell,2,1,2,Holy,0; select Frontest Other",
     {{2.7f, {1000, 0, 1000}, false}},
     {{.hp = 100}, {.x = 5}}});

TEST_F(SkillTest, ThreeCutsCannotBeStopped) {
  Person &caster = fight.Attacker(), &foe = fight.Defender();
  Cast(caster, "execute 7401 1,strike|thrust|roar,||,||; select All Other; damage 1 Holy");
  // The buff is laid in mid-cast for 5 seconds, longer than the test runs, and the blow still has
  // to land. The immunity belongs to the cast and must be gone afterwards.
  Lay(foe, caster, "buff 1 debuff 5; execute 6");
  fight.Advance(2);
  EXPECT_EQ(Life(foe), 900);
  EXPECT_FALSE(caster.personModel.immuneControl());
}

TEST_F(SkillTest, WhoeverAnAffectHasKilledIsNotHitAgain) {
  Person& caster = fight.Attacker();
  fight.Defender({.hp = 50});
  fight.Defender();
  int kills = 0;
  fight.On(caster.PersonEvent.Kill, [&] { ++kills; });
  Cast(caster,
       "execute 5901 channel,,0,0,,Body,0,Flame/Curse,10,,0,0,spell,1,1,2,Holy,0; "
       "select All Other; damage 1 Holy");
  fight.Advance(1.5f);
  // The survivor loses 300 in two affects, 200 and 100. Either one would kill the foe with 50
  // life, so a second hit on him would show as a second kill.
  EXPECT_EQ(Lives(), (std::vector{1000, 0, 700}));
  EXPECT_EQ(kills, 1);
}

TEST_F(SkillTest, ABulwarkHurlsBackWhatItHasGathered) {
  Person &caster = fight.Attacker(), &ward = fight.Attacker(), &foe = fight.Defender();
  fight.Defender();
  Cast(caster, "execute 7101 guard,Shell/Gold,Body,roar,Ring/Gold,0,0.25,1,0.3,2; select All Self");
  EXPECT_TRUE(fight.Hit(foe, ward, 200).absorb);
  fight.Advance(1.1f);
  fight.Hit(foe, ward, 200);  // he still absorbs while he hurls
  fight.Advance(0.3f);
  fight.Hit(foe, ward, 200);
  // The ward is hit for 600 in all but loses only 300, and each of the two foes loses 300 to the
  // answering blast, including the one who never struck.
  EXPECT_EQ(Lives(), (std::vector{1000, 700, 700, 700}));
  fight.Advance(0.3f);
  EXPECT_FALSE(caster.actionSkill.looping());
  EXPECT_EQ(caster.personSkill.skillExecuters.size(), 1u);
}

}  // namespace game
