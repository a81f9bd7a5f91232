/*
 * Checks skills that strike an area around a point: single blasts, beats, thrown fire and pairs of
 * rings. The tables sample the lives just before and after the expected moments, with foes placed
 * inside and outside the radius, so both timing and reach are pinned down. Two tests with a
 * general and a critical hit follow, where later strikes show what a blast leaves behind on its
 * target.
 */
#include "battle/SkillTest.h"

namespace game {

// The centre is the target at 3, so a radius of 2 takes in 4.5 but not 6. An effect of 0.3 is over
// before its moment at 0.5 and never strikes. Beats each second within 3.5 make three, and "All"
// hurts the caster too. Of the two chosen at 4 and 7 only the first is inside. The thrown fire
// flies 3 at speed 5, so it bursts at 0.6 + 0.5 = 1.1.
CAST_CASES(
    Blasts,
    {"AtItsMomentWithinItsRadius",
     "execute 1 Burst/Steel,1,0.5,Other,2; point CasterAttackTarget; damage 1.5 Holy",
     {{0.45f, {1000, 1000, 1000, 1000}},
      {0.6f, {1000, 850, 850, 1000}, true},
      {1.1f, {1000, 850, 850, 1000}, false}},
     {{.x = 3}, {.x = 4.5f}, {.x = 6}}},
    {"NeverWhenTheEffectEndsFirst",
     "execute 1 Burst/Steel,0.3,0.5,Other,2; point CasterAttackTarget; damage 1 Holy",
     {{1, {1000, 1000}, false}}},
    {"InBeatsWhileItLasts",
     "execute 2 Zone/Fire,3.5,1,All,3; point CasterAttackTarget; damage 1 Holy",
     {{0.9f, {1000, 1000}},
      {1.1f, {900, 900}},
      {3.4f, {700, 700}, true},
      {3.6f, {700, 700}, false}}},
    {"OnlyTheChosenWhoAreInside",
     "execute 26 Ring/Fire,1,0.2,Other,2; select BackestMultiple Other,2; "
     "point CasterAttackTarget; damage 1 Holy",
     {{0.3f, {1000, 1000, 900, 1000}}},
     {{.x = 3}, {.x = 4}, {.x = 7}}},
    {"ThrownAndThenBursting",
     "execute 16 Flame/Fire,5,Ring/Fire,1,0.5,Other,1; point CasterAttackTarget; damage 1 Holy",
     {{0.9f, {1000, 1000, 1000}},
      {1.3f, {1000, 900, 1000}, true},
      {1.8f, {1000, 900, 1000}, false}},
     {{.x = 3}, {.x = 5}}});

// The second stage begins after 1 and strikes 0.4 later, and its end ends the cast although the
// first ring was given 5. If the second point cannot be found, the first stage does not strike
// either. The rings around point 2 have the foes at distances 1, 3 and 5. Closing in from 4 within
// a second meets distance 3 at 0.25 and distance 1 at 0.75; spreading from 1.0 on meets them at
// 1.25 and 1.75.
CAST_CASES(Echoes,
           {"EachStageAtItsOwnMomentAndPoint",
            "execute 13 Ring/Fire,5,0.2,Other,1,1,Ring/Fire,0.6,0.4,Other,1; "
            "point FrontestPerson Other; point BackestPerson Other; damage 1 Holy",
            {{0.3f, {1000, 900, 1000}},
             {1.3f, {1000, 900, 1000}},
             {1.5f, {1000, 900, 900}, true},
             {1.7f, {1000, 900, 900}, false}},
            {{.x = 3}, {.x = 6}}},
           {"NothingWithoutTheSecondPoint",
            "execute 13 Ring/Fire,1,0,Other,1,1,Ring/Fire,1,0,Other,1; "
            "point FrontestPerson Other; point CasterKiller; damage 1 Holy",
            {{0.2f, {1000, 1000}, false}}},
           {"ClosingInReachesTheOuterFirst",
            "execute 14 Ring/Fire,1,Other,4,2,Ring/Fire,1,Other,0; point Caster 2; point Caster 2; "
            "damage 1 Holy",
            {{0.5f, {1000, 1000, 900, 1000}},
             {0.9f, {1000, 900, 900, 1000}},
             {3.2f, {1000, 900, 900, 1000}, false}},
            {{.x = 3}, {.x = 5}, {.x = 7}}},
           {"SpreadingReachesTheInnerFirst",
            "execute 15 Ring/Fire,1,Other,0,1,Ring/Fire,1,Other,4; point Caster 2; point Caster 2; "
            "damage 1 Holy",
            {{1.1f, {1000, 1000, 1000, 1000}},
             {1.5f, {1000, 900, 1000, 1000}},
             {2.2f, {1000, 900, 900, 1000}, false}},
            {{.x = 3}, {.x = 5}, {.x = 7}}});

TEST_F(SkillTest, TheFireIsHarderOnWeiOnlyFromItsCasterAndWhileItLasts) {
  Person &caster = fight.Attacker(), &mate = fight.Attacker();
  Person& wei = fight.Defender({.general = 49});
  fight.Defender({.general = 41});
  Cast(caster,
       "execute 1305 Flame/Fire,20,Ring/Fire,1,0,Other,1,2; point CasterAttackTarget; damage 1 "
       "Holy");
  fight.Advance(0.5f);
  // The last argument, 2, doubles the damage to general 49, while general 41 beside him takes the
  // plain 100.
  EXPECT_EQ(Lives(), (std::vector{1000, 1000, 800, 900}));
  EXPECT_EQ(fight.Strike(caster, wei).value(), 200);
  EXPECT_EQ(fight.Strike(mate, wei).value(), 100);
  // Outlasts the ring's one second, after which the caster's strike is back to 100.
  fight.Advance(1);
  EXPECT_EQ(fight.Strike(caster, wei).value(), 100);
}

TEST_F(SkillTest, OnlyACriticalFirstHitOfTheBlastPaysABall) {
  Person& caster = fight.Attacker({.skills = {Skill("execute 17; select Caster", 2006, "ball")}});
  // Enough life to survive both blasts and the strikes between them.
  Person& foe = fight.Defender({.hp = 9000});
  int balls = 0;
  fight.On(caster.PersonEvent.ExecuteSkillAffectTargetFront,
           [&](auto&, int, Person&, const AffectInfo* affect) {
             // Adds 1 for a match. The id is compared first, so the argument is read only for
             // affects of that kind.
             balls += affect->executeId == 23 && affect->executeArgs[0] == "2006";
           });
  const std::string blast =
      "execute 2005 Ring/Frost,1,0,Other,1,1; point CasterAttackTarget; damage 1 Holy";
  Cast(caster, blast);
  fight.Advance(0.2f);
  // Raised only after the first blast has landed, so the critical strike that follows is not the
  // blast's first hit and pays nothing.
  caster.personModel.SetPart(PersonAttriKeyWrite::CritPercentBsc, 1);
  fight.Strike(caster, foe);
  EXPECT_EQ(balls, 0);
  Cast(caster, blast);
  fight.Advance(0.2f);
  fight.Strike(caster, foe);
  // The second blast is critical from the start, and the strike after it does not add another
  // ball.
  EXPECT_EQ(balls, 1);
  fight.AllowLasting(PersonAttriKeyWrite::CritPercentBsc);
}

}  // namespace game
