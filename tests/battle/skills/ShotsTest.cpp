/*
 * Casts skills written as text in a simulated fight and reads lives at chosen moments, which pins
 * down flight times, the number of hits and the end of a cast. A table row holds the seconds since
 * the cast, the lives with the caster first and, where given, whether the cast is still running.
 * Damage 1 costs 100 life at the usual attack of 100. The longer tests drive the clock themselves.
 */
#include "battle/Combos.h"
#include "battle/SkillTest.h"

namespace game {

// Readings sit just after an arrival: at speed 5 a shot needs 0.6 s to x 3 and 1.6 s to x 8. When
// piercing, both arrows cross the chosen foe at 4 (200), one goes on to 6 (100), and the unchosen
// foe at 2 is spared. In the charm case the foe at 8 is listed first and hurt by 0.8 s, too early
// for a flight to 8, so arrival order is not tied to the target.
CAST_CASES(Shots,
           {"EachWhenItsOwnArrives",
            "execute 10 Arrow/Steel,5; select All Other; damage 1 Holy",
            {{0.8f, {1000, 900, 1000}, true}, {1.7f, {1000, 900, 900}, false}},
            {{.x = 3}, {.x = 8}}},
           {"PiercingHitsTheNearerTargetWithEveryArrow",
            "execute 11 Arrow/Steel,10; select BackestMultiple Other,2; damage 1 Holy",
            {{1, {1000, 1000, 800, 900}, false}},
            {{.x = 2}, {.x = 4}, {.x = 6}}},
           {"AnArcIgnoresTheSignOfItsSpeed",
            "execute 12 Arrow/Steel,-5,45; select All Other; damage 1 Holy",
            {{0.35f, {1000, 1000}, true}, {0.75f, {1000, 900}, false}}},
           {"VolleysOutlastAnEmptySky",
            "execute 29 Arrow/Steel,20,1,3; select All Other; damage 1 Holy",
            {{0.5f, {1000, 900}, true}, {2.05f, {1000, 800}, true}, {2.4f, {1000, 700}, false}}},
           {"VolleysOfArcs",
            "execute 30 Arrow/Steel,20,30,1,2; select All Other; damage 1 Holy",
            {{0.5f, {1000, 900, 900}, true}, {1.4f, {1000, 800, 800}, false}},
            {{.x = 3}, {.x = 4}}},
           {"TheFirstCharmToArriveServesTheFirstChosen",
            "execute 20806 1,Flame/Gold,5; select All Other; damage 1 Holy; "
            "buff 1 debuff 5; execute 1 1,1,1; damage 0.5 Holy",
            {{0.8f, {1000, 850, 1000}}, {3, {1000, 850, 850}, true}},
            {{.x = 8}, {.x = 3}}});

// The front starts at 1 and runs 4, so it stops at 5, short of the foe at 6. The returning shot
// passes x 3 twice within its second of travel. Burns follow the clock of the launch: the foe at 8
// is struck at 1.6 s and burnt at 2 s together with the nearer one.
CAST_CASES(
    Sweeps,
    {"AFrontRunsItsLength",
     "execute 3 Sweep/Steel,1,Other,4,1; point Caster 1; damage 1 Holy",
     {{0.4f, {1000, 1000, 1000}}, {0.65f, {1000, 900, 1000}}, {1.2f, {1000, 900, 1000}, false}},
     {{.x = 3}, {.x = 6}}},
    {"ThereAndBackEvenUnseen",
     "execute 33 ,10,Other; point Caster 5; damage 1 Holy",
     {{0.5f, {1000, 900, 1000}, true}, {1.2f, {1000, 800, 1000}, false}},
     {{.x = 3}, {.x = 6}}},
    {"ATrailBurnsByTheSecondsSinceItsLaunch",
     "execute 201 Flame/Fire,5,Other,1,Blaze/Fire,2,0.2,2; point Caster 10; damage 1 Holy; damage "
     "0.1 Holy",
     {{1.1f, {1000, 890, 1000}},
      {2.1f, {1000, 880, 890}},
      {2.9f, {1000, 880, 890}, true},
      {3.15f, {1000, 880, 890}, false}},
     {{.x = 3}, {.x = 8}}},
    {"ATrailEndsAtItsFirstGap",
     "execute 201 Flame/Fire,1,Other,1,Blaze/Fire,2,1.5,1; point Caster 10; damage 1 Holy",
     {{2.4f, {1000, 1000}, true}, {2.65f, {1000, 1000}, false}},
     {{.x = 8}}});

TEST_F(SkillTest, ADefendersTrailRunsToTheLeftAndEnds) {
  fight.Attacker();
  Person& caster = fight.Defender();
  Cast(caster,
       "execute 201 Flame/Fire,10,Other,1,Blaze/Fire,2,0.2,1; point Caster 5; damage 1 Holy");
  fight.Advance(1.6f);
  EXPECT_EQ(Lives(), (std::vector{900, 1000}));
  EXPECT_TRUE(caster.personSkill.skillExecuters.empty());
}

// The foe's 9000 life lets it survive several crits. The trail is over by 2 s without a follow-up,
// the first strike then casts skill 206, and the second adds none because the mark is spent.
TEST_F(SkillTest, TheNextCritOnAUnitThatTheTrailStruckCastsTheBallSkillEvenAfterIt) {
  Person& caster = fight.Attacker(
      {.parts = {{PersonAttriKeyWrite::CritPercentBsc, 1}},
       .skills = {Skill("execute 17; select Caster; affect 1 0,7,Holy,0,0,0", 206, "ball")}});
  Person& foe = fight.Defender({.hp = 9000});
  int followUps = 0;
  fight.On(caster.PersonEvent.ExecuteSkillStart,
           [&](const SkillDetailInfo& skill, int, Person*) { followUps += skill.id == 206; });
  Cast(caster,
       "execute 205 Flame/Fire,10,Other,1,Blaze/Fire,2,0.2,1; point Caster 5; damage 1 Holy");
  fight.Advance(2);
  EXPECT_EQ(followUps, 0);
  fight.Strike(caster, foe);
  fight.Strike(caster, foe);
  EXPECT_EQ(followUps, 1);
}

// The joint attack is 100 + 300, and a quarter of it is 100 a hit. Two partners with three volleys
// make six hits: four by 3.9 s (600 left), six by 4.5 s (400 left).
TEST_F(ComboTest, EveryPartnerSendsEveryVolleyWithTheirJointAttack) {
  Person &first = fight.Attacker(), &second = fight.Attacker({.x = -1, .attack = 300});
  fight.Defender();
  CastTogether({&first, &second},
               "execute 100016 Petal/Steel,1,1,Crest/Gold,20,Other,1,3,1,0.25; point Caster 5");
  fight.Advance(1.9f);
  EXPECT_EQ(Lives(), (std::vector{1000, 1000, 1000}));
  fight.Advance(2);
  EXPECT_EQ(Lives(), (std::vector{1000, 1000, 600}));
  fight.Advance(0.6f);
  EXPECT_EQ(Lives(), (std::vector{1000, 1000, 400}));
  EXPECT_TRUE(first.personSkill.skillExecuters.empty());
}

}  // namespace game
