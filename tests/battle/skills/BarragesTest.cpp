/*
 * Checks skills that send missiles, by the lives of the units at chosen moments. A case in the
 * tables gives a skill line, then moments with the expected lives, attackers before defenders, and
 * where it matters whether the cast is still running; units and the number of balls follow if the
 * defaults will not do. The moments lie just before and after an arrival, which is distance
 * divided by speed plus any delay. What needs a talent, a buff or a change during the flight is
 * written out as a test on the Missiles fixture.
 */
#include "battle/SkillTest.h"

namespace game {

// With a rise of 0.2 and a speed of 10, the foes at 3 and 8 are reached at about 0.5 and 1.0, so
// 0.65 lies between the arrivals and 1.2 after both.
CAST_CASES(Aimed,
           {"ShootsWhomHeChoseAtTheRise",
            "rise - 0.2; execute 36 Arrow/Steel,10; select All Other; damage 1 Holy",
            {{0.3f, {1000, 1000, 1000}},
             {0.65f, {1000, 900, 1000}, true},
             {1.2f, {1000, 900, 900}, false}},
            {{.x = 3}, {.x = 8}}},
           {"WispsDoNothingAndStay",
            "execute 37 Cloud/Steel,4; select All Other; damage 1 Holy",
            {{3, {1000, 1000}, true}}});

CAST_CASES(
    Barrages,
    {"OneTargetAfterAnother",
     "execute 38 Arrow/Steel,30,0.5,2; select All Other; damage 1 Holy",
     {{0.4f, {1000, 900, 1000, 1000}, true}, {0.9f, {1000, 900, 900, 1000}, false}},
     {{.x = 3}, {.x = 4}, {.x = 5}}},
    {"AShotWithoutTargetLeavesItStanding",
     "execute 38 Arrow/Steel,30,0.5,2; select All Other; damage 1 Holy",
     {{2, {1000, 900}, true}}},
    {"VolleysFromAPoint",
     "execute 69 Arrow/Steel,10,0.5,3; select All Other; point Caster 9; damage 1 Holy",
     {{0.3f, {1000, 1000, 900}}, {0.85f, {1000, 900, 800}, true}, {1.9f, {1000, 700, 700}, false}},
     {{.x = 3}, {.x = 8}}},
    {"EndsAfterOneArrivalAVolley",
     "execute 606 Arrow/Steel,20,1,2,loose,1; select All Other; damage 1 Holy",
     {{0.9f, {1000, 900, 900}, false}, {2, {1000, 900, 900}}},
     {{.x = 3}, {.x = 8}}},
    {"OneBallFliesAtOnce",
     "execute 906 Arrow/Steel,30,1,2,0.5,3; select All Other",
     {{0.3f, {1000, 100}, false}},
     {{.hp = 300, .hpMax = 1000}}},
    {"TwoBallsWait",
     "execute 906 Arrow/Steel,30,1,2,0.5,3; select All Other",
     {{0.9f, {1000, 1000}}, {1.3f, {1000, 800}, false}},
     {{}},
     {{}},
     2});

// Foes past the end point are spared: the flight to 6 does not touch the one at 7, nor does the
// flight from 8 to 4 touch the one at 3. The buff of the second case counts for its own missile,
// as 100 raised by 0.5 takes 150. There and back, the foe at 3 is hurt and the mate at 2 is
// healed.
CAST_CASES(Piercers,
           {"ThroughAllBeforeThePoint",
            "execute 9 Arrow/Steel,10,Other,1; point Caster 6; damage 1 Holy",
            {{0.4f, {1000, 900, 1000, 1000}, true}, {0.8f, {1000, 900, 900, 1000}, false}},
            {{.x = 3}, {.x = 5.5f}, {.x = 7}}},
           {"AfterItsOwnBuff",
            "execute 405 Arrow/Steel,10,Other,1; point Caster 6; damage 1 Holy; buff 40502 gain 2; "
            "execute 2; raise AttackDamagePct 0.5",
            {{1, {1000, 850}, false}}},
           {"BetweenTwoPoints",
            "execute 56 Wave/Steel,10,Other,1; point Caster 8; point Caster 4; damage 1 Holy",
            {{0.2f, {1000, 1000, 1000, 900}}, {0.6f, {1000, 1000, 900, 900}, false}},
            {{.x = 3}, {.x = 5}, {.x = 7}}},
           {"ThereAndBackByTeam",
            "execute 60 ,10,1,0|0; point Caster 6; damage 1 Holy; heal 0.5",
            {{1.5f, {1000, 600, 600, 1000}, false}},
            {{.x = 3}, {.x = 7}},
            {{.x = -1}, {.x = 2, .hp = 500, .hpMax = 1000}}});

// Two arrivals heal the caster by 50 each, from 500 to 600. In the second case the first damage of
// 100 is a tenth of one foe's 1000 but a fifth of the other's 500. Only the former stays within
// the 0.15 and takes the further 200.
CAST_CASES(Ripples,
           {"TheCasterGainsAtEachArrival",
            "execute 5706 Flame/Frost,20; select All Other; damage 1 Holy; heal 0.5",
            {{0.6f, {600, 900, 900}, false}},
            {{.x = 3}, {.x = 4}},
            {{.hp = 500, .hpMax = 1000}}},
           {"TheSecondAffectGoesByTheChange",
            "execute 5705 1,Flame/Frost,20,-0.15; select All Other; damage 1 Holy; damage 2 Holy",
            {{0.6f, {1000, 700, 400}, false}},
            {{.x = 3}, {.x = 4, .hp = 500}}});

class Missiles : public SkillTest {
 protected:
  // Gives the caster a skill without any lines, since these tests need only its id. `crit` is a
  // share, so 1 makes the hits critical.
  Person& OwnerOf(int talent, float crit = 0) {
    return fight.Attacker(
        {.parts = {{PersonAttriKeyWrite::CritPercentBsc, crit}}, .skills = {Skill("", talent)}});
  }
};

// The lives lie on both sides of half: 490 loses three times 100, while exactly 500 loses 100
// once.
TEST_F(Missiles, TheAmbusherHitsTheWeakHarderWithHisTalent) {
  Person& caster = OwnerOf(902);
  fight.Defender({.hp = 490, .hpMax = 1000});
  fight.Defender({.hp = 500, .hpMax = 1000});
  Cast(caster, "execute 906 Arrow/Steel,30,1,1,0.5,3; select All Other");
  fight.Advance(0.5f);
  EXPECT_EQ(Lives(), (std::vector{1000, 190, 400}));
}

// The second series is critical as well but earns no third, so there are two series of two hits at
// 150. Three seconds leave time for a third to show.
TEST_F(Missiles, CriticalHitsEarnOneMoreSeriesOnly) {
  Person& caster = OwnerOf(602, 1);
  Person& foe = fight.Defender();
  Cast(caster, "execute 606 Arrow/Steel,30,0.5,2,loose,1; select All Other; damage 1 Holy");
  fight.Advance(3);
  EXPECT_EQ(Life(foe), 1000 - 4 * 150);
  EXPECT_FALSE(caster.actionSkill.looping());
}

TEST_F(Missiles, TheArcherIsFreeAgainWhenHisTargetIsGone) {
  Person &caster = fight.Attacker(), &foe = fight.Defender();
  // Keeps a foe standing after the target is gone, so the cast ends for want of its target and not
  // of enemies.
  fight.Defender({.x = 9});
  Cast(caster, "execute 606 Arrow/Steel,30,0.5,3,loose,0; select Frontest Other; damage 1 Holy");
  fight.Advance(0.3f);
  fight.battle().DestroyPerson(foe);
  fight.Advance(1);
  EXPECT_FALSE(caster.actionSkill.looping());
}

TEST_F(Missiles, StacksBuyMissilesAndTheTalentRaisesThem) {
  Person& caster = OwnerOf(5703, 0.5f);
  for (int i = 0; i < 3; ++i) fight.Defender();
  for (int i = 0; i < 2; ++i) Lay(caster, caster, "buff 1 gain 0; execute 23; stacks 5");
  Cast(caster, "execute 5701 1,Flame/Frost,20,2; select Caster; damage 1 Holy");
  // Looked at before time moves on, so the stacks are spent by the cast itself and not by the
  // arrivals.
  EXPECT_THAT(BuffsOf(caster), testing::IsEmpty());
  fight.Advance(0.5f);
  EXPECT_EQ(Lives(), (std::vector{1000, 550, 550, 550}));  // 150 + 150 * (0.5 * 2 + 1)
}

TEST_F(Missiles, TheThirdBladeSendsTheRing) {
  Person &caster = fight.Attacker(), &foe = fight.Defender();
  const auto addBlade = [&] {
    Cast(caster, "execute 403 403/6,0.5,20,1; select All Other; damage 1 Holy");
  };
  addBlade();
  addBlade();
  // Two blades do no harm however long they wait.
  fight.Advance(2);
  addBlade();
  addBlade();  // finds the ring full
  // Stops just short of the 0.5 after the third blade. The next check then finds three hits and
  // not four, so the surplus blade was not added.
  fight.Advance(0.45f);
  EXPECT_EQ(Life(foe), 1000);
  fight.Advance(0.5f);
  EXPECT_EQ(Life(foe), 700);
  EXPECT_EQ(caster.personSkill.skillExecuters.size(), 3u);
  // The ring can be filled again after it was sent, and takes another 300.
  for (int i = 0; i < 3; ++i) addBlade();
  fight.Advance(1);
  EXPECT_EQ(Life(foe), 400);
}

}  // namespace game
