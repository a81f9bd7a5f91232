/*
 * Checks buffs over their whole life: what they do while they last, what ends them early and what
 * they leave behind. Most tests describe a case as a buff text plus a string of letters, which Act
 * plays out in a fresh FourUnits: the mate lays the buff on `own`, then blows, healing, death or
 * time follow in order. The results are lives, attack, conditions or balls. Because the durations
 * and the time steps decide the results together, neither can be changed alone.
 */
#include "battle/effects/FourUnits.h"

namespace game {
namespace {

class BuffsTest : public EffectsTest {
 protected:
  /// The mate lays the buff on `own`; then things happen, one for each letter.
  void Act(FourUnits& field, const std::string& buff, std::string_view acts) {
    // Each row's fight belongs to its field, not to the fixture; a few tests below use the
    // fixture's own `fight` instead.
    PracticeFight& fight = field.fight;
    const SkillRow skill = Skill("execute 17; select Trigger; add 1; buff 1 " + buff);
    // The leading L lays the buff before the row's own letters, and a further L lays it again. A
    // letter without a branch below is passed over silently, so a typing error in a row shows only
    // through its result.
    for (const char what : "L" + std::string(acts)) {
      if (what == 'L') fight.Cast(field.mate, skill, 1, &field.own);
      // Small s is a blow by the carrier and capital S a blow against him.
      if (what == 's') fight.Strike(field.own, field.foe);
      if (what == 'S') fight.Strike(field.other, field.own);
      // A magic hit by skill, to tell apart buffs that look at the damage type or at plain
      // attacks.
      if (what == 'H') fight.Hit(field.other, field.own, 100, DamageType::Magic);
      if (what == '+') fight.Heal(field.mate, field.own, 100);
      if (what == 'K') field.own.ToDie();
      if (what == 't') field.own.SetAttackTarget(&field.other);
      // A little over a second, so that something due on the full second has surely happened by
      // the end of the step.
      if (what == '.') fight.Advance(1.05f);
    }
  }
};

TEST_F(BuffsTest, ChangeLives) {
  struct Row {
    const char *buff, *acts;
    std::vector<int> lives;  // from 600, 1000, 500 and 1000
  };
  // Sums follow from 100 attack. The first row loses 3 * 50 although four steps pass, as its beats
  // run out. With `39` a blow of 100 is halved and the rest shared, so `own` and the mate lose 25
  // each. The shield `14` for two physical blows lets the magic hit and the last strike through,
  // which leaves 400. The last two rows differ in time: 1.05 seconds lie within the gain of 2 and
  // leave 1 life, 2.1 seconds lie past it and leave 0.
  for (const Row& row : std::vector<Row>{
           {"debuff 0; execute 1 1,1,3; damage 0.5 Holy", "....", {450, 1000, 500, 1000}},
           {"debuff 0; execute 1 0,1,2; damage 0.5 Holy", ".L...", {450, 1000, 500, 1000}},
           {"gain 2.5; execute 11 0,1; heal 1; heal 9", "....", {800, 1000, 500, 1000}},
           {"gain 2.5; execute 2402 1,1; heal 1", "...", {900, 1000, 500, 1000}},
           {"debuff 9; execute 3506 0,1,Ring/Fire,1,3.5; heal 0; damage 1 Holy",
            "K",
            {0, 1000, 400, 1000}},
           {"debuff 9; execute 2606 2,1,1; damage 0.5 Holy", "...", {500, 1000, 500, 1000}},
           {"debuff 2.5; execute 702 Aura/Curse,0,0,0,1,0.5,Holy; damage 1 Holy",
            "...",
            {400, 1000, 500, 1000}},
           {"debuff 2.5; execute 702 Aura/Curse,0,0,0,1,0.5,Holy; damage 1 Holy",
            "K...",  // it passes to the mate
            {0, 800, 500, 1000}},
           {"gain 9; execute 13 1,0,0", "SH", {500, 1000, 500, 1000}},
           {"gain 9; execute 14 1,500,2,Physical,0", "SHSS", {400, 1000, 500, 1000}},
           {"gain 1; execute 14 1,500,0,Physical,0.5,Holy,2,1", "SS.", {600, 1000, 500, 900}},
           {"gain 9; execute 18 1,1", "HSS", {400, 1000, 500, 1000}},
           {"gain 9; execute 20 2,1,0,0,0,-0.5", "SHSS", {300, 1000, 500, 1000}},
           {"gain 9; execute 21 0,1,1,1,1,25", "ss", {600, 1000, 250, 1000}},
           {"gain 9; execute 39 0,1,1,1,0,-0.5,0.5", "S", {575, 975, 500, 1000}},
           {"gain 9; execute 32 0|1|0,1.5; select All Other", "s", {600, 1000, 350, 1000}},
           {"gain 9; execute 32 1|0|1,1.5; select All Other", "s", {600, 1000, 400, 1000}},
           {"debuff 1; execute 31 1,0", "+.+", {700, 1000, 500, 1000}},
           {"gain 2; execute 2103 0.5", "SS.", {1, 1000, 500, 1000}},
           {"gain 2; execute 2103 0.5", "S..", {0, 1000, 500, 1000}}}) {
    FourUnits field;
    Act(field, row.buff, row.acts);
    EXPECT_EQ(field.Lives(), row.lives) << row.buff << " after " << row.acts;
  }
}

TEST_F(BuffsTest, ChangeAttackForAWhile) {
  struct Row {
    const char *buff, *acts;
    // The mate's attack matters only for buffs that reach beyond the carrier, so it defaults to
    // the unchanged 100.
    int own, mate = 100;
  };
  // In the first row the second laying renews the buff: 2.1 seconds after the first it still
  // holds, and 150 rather than 200 shows that it did not stack. In the second, three layings meet
  // a limit of two stacks and give 120. A radius of 1.5 reaches the mate one step away, and 0.5
  // does not.
  for (const Row& row :
       std::vector<Row>{{"gain 2; execute 2; raise AttackDamagePct 0.5", ".L.", 150},
                        {"gain 2; execute 2; stacks 2; raise AttackDamageBsc 10", "LL", 120},
                        {"gain 2; execute 3 Self,1.5; raise AttackDamageBsc 10", ".", 110, 110},
                        {"gain 2; execute 3 Self,0.5; raise AttackDamageBsc 10", ".", 110},
                        {"gain 3; execute 15 1,2; raise AttackDamageBsc 10", "sS", 110},
                        {"gain 3; execute 15 1,2; raise AttackDamageBsc 10", "ss", 100},
                        {"gain 3; execute 15 11,1,0.45; raise AttackDamageBsc 10", "SS", 100},
                        {"gain 3; execute 34 0,0,1; raise AttackDamageBsc 10", "s", 110},
                        {"gain 3; execute 34 0,0,1; raise AttackDamageBsc 10", "t", 100},
                        {"gain 3; execute 16 0,90,AttackDamageBsc,0,-10", "SSS+", 120},
                        {"gain 4; execute 22 AttackDamageBsc,0,40,1", ".", 130},
                        {"gain 3; execute 26 AttackDamageBsc,0.5,0,30", "SH", 100, 160}}) {
    FourUnits field;
    // A function, since the values are read twice, during the buff and after it.
    const auto attacks = [&] {
      return std::pair(field.own.personModel.attackDamage(), field.mate.personModel.attackDamage());
    };
    Act(field, row.buff, row.acts);
    EXPECT_EQ(attacks(), std::pair(row.own, row.mate)) << row.buff << " after " << row.acts;
    // Four seconds outlast the longest duration in the table, so both attacks must be back at 100
    // whatever happened before.
    field.fight.Advance(4);
    EXPECT_EQ(attacks(), std::pair(100, 100)) << row.buff;
  }
}

TEST_F(BuffsTest, HoldConditions) {
  using enum Condition;
  struct Row {
    const char *buff, *acts;
    Condition condition;
    bool holds;
  };
  // Rows in pairs mark a limit: `4 2` survives one hit of 100 and breaks at the second, and `25`
  // holds after 1.05 seconds but not after 2.1, as the debuff lasts 2.
  for (const Row& row : std::vector<Row>{{"execute 4 2", "H", ForbidMove, true},
                                         {"execute 4 2", "HH", ForbidMove, false},
                                         {"execute 6", "HH", ForbidSkill, true},
                                         {"execute 8 0,0", "H", ForbidAttack, true},
                                         {"execute 8 1,0", "H", ForbidAttack, false},
                                         {"execute 9 0", ".", ForbidFind, true},
                                         {"execute 9 0", ".", ForbidMove, false},
                                         {"execute 12", ".", Invisible, true},
                                         {"execute 25", ".", ForbidSkill, true},
                                         {"execute 25", "..", ForbidSkill, false}}) {
    FourUnits field;
    Act(field, Format("debuff 2; {0}", row.buff), row.acts);
    EXPECT_EQ(field.own.personModel.Is(row.condition), row.holds) << row.buff << " " << row.acts;
  }
}

TEST_F(BuffsTest, AStunCutsACastAndKeepsTheNextFromBeginning) {
  for (const char* control : {"execute 6", "execute 4 9", "execute 7 0", "execute 8 0,0"}) {
    FourUnits field;
    // The second cast is there so that something could begin once the first is cut.
    for (const int skill : {11, 12}) {
      field.fight.Cast(field.own, Skill("rise spell 0.5; execute 17; select Caster", skill));
    }
    EXPECT_TRUE(field.own.actionSkill.riseing());
    Act(field, Format("debuff 2; {0}", control), "");
    // No time has passed since the laying, so the cut is immediate, and the waiting cast has not
    // taken over.
    EXPECT_FALSE(field.own.actionSkill.riseing()) << control;
    EXPECT_TRUE(field.own.personModel.forbidSkill()) << control;
  }
}

TEST_F(BuffsTest, FearTurnsIntoARunThatHoldsItsCreator) {
  FourUnits field;
  // The fear lasts 1 second and the run 1.5 more, so after 2.1 seconds the run is still going on.
  Act(field, "debuff 1; execute 8 0,1.5", "..");
  EXPECT_TRUE(field.own.personModel.forbidAttack());
  EXPECT_TRUE(field.mate.personModel.forbidMove());
  EXPECT_NEAR(field.own.x(), 2, 0.1f);
  // Now 2.6 seconds have passed, beyond 1 + 1.5, and both carrier and creator are free again.
  field.fight.Advance(0.5f);
  EXPECT_FALSE(field.own.personModel.forbidAttack());
  EXPECT_FALSE(field.mate.personModel.forbidMove());
}

TEST_F(BuffsTest, AHealingEndsWithTheDebuffThatItFound) {
  FourUnits field;
  // Must be laid first, as the healing is bound to a debuff that is already there.
  field.fight.Buff(field.foe, field.own,
                   {.execute = "23", .duration = 1.5f, .id = 7, .debuff = true});
  Act(field, "gain 9; execute 2402 0,1; heal 1", "...");
  // The debuff ends after 1.5 seconds, so only the healing of the first second comes: 600 + 100,
  // although the gain itself would last 9.
  EXPECT_EQ(Life(field.own), 700);
}

TEST_F(BuffsTest, ADurationCanBeLengthenedButNotUndone) {
  Person& own = fight.Attacker();
  fight.Buff(own, own, {.execute = "23", .duration = 1, .id = 1})->AddDuration(1);
  // Taking off 10 seconds has no effect: this buff still stands after 0.9 seconds and ends at its
  // own time, while the first lives for 2.
  fight.Buff(own, own, {.execute = "23", .duration = 1, .id = 2})->AddDuration(-10);
  fight.Advance(0.9f);
  EXPECT_EQ(BuffsOf(own), (std::vector{1, 2}));
  fight.Advance(1);
  EXPECT_EQ(BuffsOf(own), std::vector{1});
  fight.Advance(0.2f);
  EXPECT_THAT(BuffsOf(own), testing::IsEmpty());
}

TEST_F(BuffsTest, RefuseKindsAndTurnBlockIntoArmour) {
  using enum PersonAttriKeyWrite;
  Person &own = fight.Attacker({.parts = {{PhysicalResistanceBsc, 100}}}), &foe = fight.Defender();
  fight.Buff(own, own, {.execute = "35,4,6"});
  // The first buff names the kinds 4 and 6, so this one of kind 6 is refused and the call gives
  // nothing back.
  EXPECT_FALSE(fight.Buff(foe, own, {.execute = "6", .id = 2}));

  fight.AllowLastingGains();
  fight.Buff(own, own, {.execute = "3203,0.25", .id = 3});
  // The block is raised after the buff is in place, so the armour has to follow a later change and
  // not just the value found at the laying.
  fight.Affect(own, own, Format("4,0,0.75,{0},0", BlockPercentBsc));
  EXPECT_EQ(own.personModel.physicalResistance(), 150);
}

TEST_F(BuffsTest, SwellAndGiveBallsInNeed) {
  FourUnits field({Skill("execute 17; select Caster", 6, "ball")});
  const float size = field.own.GetObject().Scale().x;
  field.fight.Buff(field.own, field.own, {.execute = "24,0.5,1", .person = "1", .id = 2});
  // The strike brings `own` from 600 down to 500 of 1000, exactly the 0.5 in the buff's text, so
  // the need is met at equality.
  Act(field, "gain 0; execute 7404 1,0,0.5,2", ".S..");
  // Leaves the last balls a moment to arrive before they are counted.
  field.fight.Advance(0.3f);
  EXPECT_NEAR(field.own.GetObject().Scale().x, size + 0.5f, 0.001f);
  EXPECT_EQ(field.fight.battle().attackController->skillBalls().size(), 4u);
}

}  // namespace
}  // namespace game
