/*
 * Checks skills that choose, scale or add affects according to talents, buffs, distance or life,
 * and what they leave behind. Table rows pair a skill with moments and the lives expected then,
 * followed by the foes and lastly the caster's side; Lives() lists that side first. Tests that
 * need events, several casts or a look into a buff are written out by hand.
 */
#include "battle/SkillTest.h"
#include "battle/effects/shapes/AbsorbShield.h"

namespace game {

namespace {

struct ChoiceCase {
  std::string execute;   // talent 7 is the caster's, talent 8 is not; the first foe carries buff 1
  int marked, unmarked;  // what each foe loses; the affects deal 100 and 200
};

}  // namespace

TEST_F(SkillTest, AffectsAreChosenByTalentAndBuff) {
  Person& caster = fight.Attacker({.skills = {Skill("", 7)}});
  Person &marked = fight.Defender(), &unmarked = fight.Defender();
  for (int i = 0; i < 2; ++i) Lay(caster, marked, "buff 1 debuff 0; execute 23; stacks 2");
  // Losses tell which affects were picked: 100 is the first, 200 the second, 300 both and 0
  // neither. So 49 goes by talent and 50 by buff, 51 gives the first only if talent and buff are
  // both there, while 52 and 57 give both affects or nothing.
  const ChoiceCase cases[] = {{"49 7", 100, 100},   {"49 8", 200, 200},   {"50 1", 100, 200},
                              {"51 7,1", 100, 200}, {"51 8,1", 200, 200}, {"52 7", 300, 300},
                              {"52 8", 0, 0},       {"57 1", 300, 0}};
  for (const ChoiceCase& row : cases) {
    // The same two foes serve all rows, so their lives are refilled to keep each row's loss exact.
    for (Person* foe : {&marked, &unmarked}) foe->personModel.SetHp(1000);
    Cast(caster, "execute " + row.execute + "; select All Other; damage 1 Holy; damage 2 Holy");
    EXPECT_EQ(Lives(), (std::vector{1000, 1000 - row.marked, 1000 - row.unmarked})) << row.execute;
    EXPECT_TRUE(caster.personSkill.skillExecuters.empty()) << row.execute;
  }
}

// The healing is 0.125 of 1000 for each of two targets, which takes the caster from 100 to 350.
// Distances of 0, 5 and 12 cost 100, 200 and 300. In the last row 350 drops to 250, under 0.3 of
// the full life, and the second affect takes 200 more; 410 drops to 310, just above the mark, and
// is spared.
CAST_CASES(Bonuses,
           {"NoSecondAffectToChoose",
            "execute 50 1; select All Other; damage 1 Holy",
            {{0, {1000, 1000}, false}}},
           {"HealsForEachTarget",
            "execute 4801 0.125; select All Other; damage 1 Holy",
            {{0, {350, 900, 900}, false}},
            {{}, {}},
            {{.hp = 100, .hpMax = 1000}}},
           {"HarderFromAfar",
            "execute 505; select All Other; damage 1 Holy",
            {{0, {1000, 900, 800, 700}, false}},
            {{.x = 0}, {.x = 5}, {.x = 12}}},
           {"FinishesWhomTheFirstAffectLeavesWeak",
            "execute 64 0.3; select All Other; damage 1 Holy; damage 2 Holy",
            {{0, {1000, 50, 310}, false}},
            {{.hp = 350, .hpMax = 1000}, {.hp = 410, .hpMax = 1000}}});

// The caster at 800 pays 200 and his ally at 700 gains half of that, but the ally at 900 is better
// off than he is and gets nothing. At exactly half his life the caster pays nothing. In the last
// row 0.3 of 2000 costs 600, whereas 0.3 of 5000 would be 1500 and is held at 1000.
CAST_CASES(BloodPrices,
           {"BleedsForThoseWorseOff",
            "execute 7602 0.5,0.2,0.5",
            {{0, {600, 800, 900, 1000}, true}},
            {{}},
            {{.hp = 800, .hpMax = 1000}, {.hp = 700, .hpMax = 1000}, {.hp = 900, .hpMax = 1000}}},
           {"NotAtTheMark",
            "execute 7602 0.5,0.2,0.5",
            {{0, {500, 100, 1000}}},
            {{}},
            {{.hp = 500, .hpMax = 1000}, {.hp = 100, .hpMax = 1000}}},
           {"AShareOfLifeUpToACap",
            "execute 7606 0.3,1,100|1|10,5,0.1; select All Other; select Caster; buff 1 gain 1; "
            "execute 14 1,50,0,Holy,0",
            {{0, {1000, 4000, 1400}, true}},
            {{.hp = 5000, .hpMax = 10000}, {.hp = 2000, .hpMax = 10000}}});

TEST_F(SkillTest, ACriticalBlowLeavesTheBuffOfItsSize) {
  using enum PersonAttriKeyWrite;
  fight.AllowLasting(CritPercentPct);
  const std::string skill =
      "execute 3906 0.5,2,1,2,3,1; select All Other; buff <1;2;3> debuff 5; execute 23";
  Person& gifted = fight.Attacker({.parts = {{CritPercentBsc, 0.5f}}, .skills = {Skill("", 3903)}});
  Person &plain = fight.Attacker({.parts = {{CritPercentBsc, 0.5f}}}), &foe = fight.Defender();
  // Both casters have the same critical chance and hit the same foe; they differ in talent 3903
  // and in the last argument of the cast. Buff 2 alone may remain.
  Cast(gifted, skill, 2);
  Cast(plain, skill, 3);
  fight.Advance(0.6f);
  EXPECT_EQ(Life(foe), 400);
  EXPECT_EQ(BuffsOf(foe), std::vector{2});
}

TEST_F(SkillTest, BallsGoOnlyToThoseWithABallSkill) {
  Person &caster = fight.Attacker(), &owner = fight.Attacker({.skills = {Skill("", 6, "ball")}});
  fight.Defender();
  fight.StartBalls(false);
  int balls = 0;
  Owner listener;
  listener.On(caster.PersonEvent.ExecuteSkillAffectTargetBack,
              [&](const SkillDetailInfo&, int, Person& unit, const AffectInfo* affect) {
                EXPECT_EQ(&unit, &owner);
                EXPECT_EQ(affect->executeArgs, rows::SkillBalls(6).executeArgs);
                ++balls;
              });
  Cast(caster, "execute 53; select All Self");
  // Only enemies are selected here, yet the listener still expects the ball to reach the ally who
  // owns a ball skill.
  Cast(caster, "execute 53; select All Other");
  EXPECT_EQ(balls, 2);
}

TEST_F(SkillTest, TheShieldHoldsWhatWasDealtIfTheCastHasARiseTime) {
  const std::string skill =
      "execute 7106 1; select All Other; raise HitPercentBsc 0; damage 1 Holy; add 1; buff 1 gain "
      "5; execute 14 1,7,0,Holy,0";
  Person& caster = fight.Attacker();
  Person &foe = fight.Defender(), &other = fight.Defender();
  Cast(caster, skill);
  EXPECT_THAT(BuffsOf(caster), testing::IsEmpty());
  for (Person* guarded : {&foe, &other})
    Lay(foe, *guarded, "buff 1 gain 1; execute 14 0,0,0,Holy,0");
  // The wait of 1.1 seconds lets the shields on both foes, laid for 1 second, run out. The next
  // cast therefore deals its full 100 to each, and the caster's own shield holds 200.
  Cast(caster, "rise - 0.1; " + skill);
  fight.Advance(1.1f);
  EXPECT_THAT(BuffsOf(caster), testing::IsEmpty());  // their shields have swallowed all of it
  Cast(caster, "rise - 0.1; " + skill);
  fight.Advance(0.2f);
  EXPECT_EQ(dynamic_cast<AbsorbShield&>(*caster.personBuff.buffExecuters.at(0)).maxDamage, 200);
}

TEST_F(SkillTest, TheBuffOfABloodStrikeDoesNotGrowFromCastToCast) {
  // One row serves both casts, so a raised value written back into it would show up in the second
  // round. The argument 50 has to read 60 both times, and the wait between casts outlasts the buff
  // of 1 second.
  const SkillRow skill = Skill(
      "execute 7606 0,1,100|-1|10,0,0; select All Other; select Caster; buff 1 gain 1; execute 14 "
      "1,50,0,Holy,0");
  Person& caster = fight.Attacker();
  fight.Defender();
  for (int cast = 0; cast < 2; ++cast) {
    fight.Cast(caster, skill);
    EXPECT_EQ(caster.personBuff.buffExecuters.at(0)->buffInfo->executeArgs[1], "60");
    fight.Advance(1.1f);
  }
}

}  // namespace game
