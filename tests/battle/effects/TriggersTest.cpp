/*
 * Checks when the trigger of a skill fires, on whom and with what size. The main test plays
 * strings of acts on four units through one dispatcher, while a listener writes down each start of
 * the tested skill, and the record is compared with a worked-out string. The other tests take up
 * an answer that might set itself off, entering and timed triggers, conditions asked directly, and
 * a combo shared by partners. Skills and listener have to be in place before the first act, or
 * early firings would be missed.
 */
#include "battle/effects/FourUnits.h"
#include "battle/effects/SkillTriggerCombo.h"

namespace game {
namespace {

class TriggersTest : public EffectsTest {
 protected:
  /// Lets things happen to and by `own`, one for each letter.
  void Act(FourUnits& field, char what, const SkillRow& ball) {
    PracticeFight& fight = field.fight;
    Person &own = field.own, &foe = field.foe;
    // Lays a buff with the given outcome on one of the two fighters and strikes at once, since the
    // buff has to stand before the strike is worked out. The carrier is the striker for 17, but
    // the one who is struck for 18 and 19.
    const auto forced = [&](Person& carrier, const char* outcome, Person& from, Person& to) {
      fight.Buff(carrier, carrier, {.execute = outcome, .id = 9});
      fight.Strike(from, to);
    };
    // The distance from '0' is the number of balls, so '3' casts with 3. A letter meets at most
    // one of these separate branches, and one without a branch passes without complaint, so a slip
    // in a row shows only as a wrong result.
    if (what >= '1' && what <= '3') fight.Cast(own, ball, what - '0');
    // The mate uses a skill of his own with id 8 that selects only himself, so what fires comes
    // from his casting and not from a hit on somebody.
    if (what == 'm') fight.Cast(field.mate, Skill("execute 17; select Caster", 8), 2);
    if (what == 's') fight.Strike(own, foe);
    if (what == 'S') fight.Strike(field.other, own);
    if (what == 'h') fight.Hit(own, foe, 100);
    if (what == 'H') fight.Hit(field.other, own, 100, DamageType::Magic);
    if (what == 'c') forced(own, "17,1,1", own, foe);
    if (what == 'C') forced(field.other, "17,1,1", field.other, own);
    if (what == 'd') forced(foe, "18,1,1", own, foe);
    if (what == 'D') forced(own, "18,1,1", field.other, own);
    if (what == 'b') forced(foe, "19,1,1", own, foe);
    if (what == 'B') forced(own, "19,1,1", field.other, own);
    if (what == '+') fight.Heal(own, own, 100);
    if (what == 'k') fight.Hit(own, foe, 5000);
    if (what == 'K') fight.Hit(field.other, own, 5000);
    // Sets the life directly instead of dealing damage. In the rows of event 35 this decides the
    // outcome: "k" fires once, "wk" not at all.
    if (what == 'w') foe.personModel.SetHp(10);
    // Counts for later acts only. With "1!2" the row of event 36 fires at the 2 and the row of
    // event 37 at the 1.
    if (what == '!') own.personModel.SetPart(PersonAttriKeyWrite::CritPercentBsc, 9);
    if (what == 'f') fight.Buff(own, foe, {.execute = "23", .id = 7, .stackLimit = 5});
    // A duration of 1 is shorter than the 1.2 of a '.', so "F." lays the buff and also lets it run
    // out, as the row of event 52 needs.
    if (what == 'F')
      fight.Buff(foe, own, {.execute = "23", .duration = 1, .id = 7, .debuff = true});
    if (what == 'o') fight.battle().attackController->BornSkillBall(own, *ball, 1);
    if (what == 'a') own.standsStill = false;
    // Longer than the cooldown of 1 in the rows of event 15. In "SS.S" the second strike comes too
    // early and the third fires again, hence "x1x1".
    if (what == '.') fight.Advance(1.2f);
  }
};

TEST_F(TriggersTest, FireAsWorkedOut) {
  struct Row {
    const char* when;
    const char* acts;
    const char* fired;  // for each firing: on the own unit, the foe or the other, and the size
  };
  // Acts run from left to right on a field made anew for the row, so no count or cooldown carries
  // over. Rows of the same event often differ in one argument to show what it changes, and an
  // empty last string demands that nothing fires. With "123" three casts are made, and "f3" means
  // that only the one with three balls fired, on the foe.
  for (const Row& row : std::vector<Row>{{"1 Self 2", "a...", "o1"},
                                         {"2 Self 0,2", "sdsss", "o1o1"},
                                         {"2 Self 1,2", "sdss", "o1"},
                                         {"3 Self 0,1", "sd", "f1"},
                                         {"4 Self 0,1", "sb", "f1"},
                                         {"5 Self 0,1", "sc", "o1"},
                                         {"6 Self 1,1", "sk", "o1"},
                                         {"7 Self 0,2", "SHDS", "x1"},
                                         {"8 Self", "SK", "o1"},
                                         {"9 OtherOne 0", "k..", "f1"},
                                         {"11 Self 0,1", "SD", "x1"},
                                         {"12 Self 0,1", "SB", "x1"},
                                         {"13 Self 0,1", "SC", "x1"},
                                         {"14 Self", "SD", "x1"},
                                         {"15 Self 0,2", "SDH", "x1"},
                                         {"16 Self", "a.", "o1"},
                                         {"17 Self -1", "fF", "o1"},
                                         {"19 Self 0.45", "SSS", "o1"},
                                         {"20 Self", "+", "o1"},
                                         {"21 Self", "S+", "o1"},
                                         {"22 Self 1,1,0,1,1,1,1", "SH", "x1"},
                                         {"22 Self 1,0,1,1,1,1,1", "SH", ""},
                                         {"24 Self 0.45", "SSS", "o1o1"},
                                         {"26 Self 0,2", "shh", "o1"},
                                         {"27 Self 1,0,0,0,1,0", "123", "f3"},
                                         {"28 Self 2,6,1,1,1,0", "123", "o2"},
                                         {"29 Self 1,6,1,0,1,2", "123", "o2o2"},
                                         {"30 Self 1,6,1,1,0", "oo.", "o1o1"},
                                         {"31 Self 1,6,1,1,1,0,0.1,0.3,0.1", "123", "f2"},
                                         {"32 Self 1,6,1,1,1,0,0.5,0.5,0.7", "123", "f3"},
                                         {"33 Self 1,4,6,0", "332", "o3o2"},
                                         {"34 Self 1,6,1,1,1,0,0.3,0.1,0.1", "12", "f1"},
                                         {"35 Self 0.2", "k", "o1"},
                                         {"35 Self 0.2", "wk", ""},
                                         {"36 Self 1,6,1,1,1,0,1", "1!2", "f2"},
                                         {"37 Self 1,6,1,1,1,0,0", "1!2", "f1"},
                                         {"38 Self 6,0", "1o.2", "o1"},
                                         {"39 Self 7,2,6,1,1,1,0", "f1f2", "f2"},
                                         {"40 Self 6,1,1,1,0", "1w2", "f2"},
                                         {"41 Self 0.18", "ss", "o1"},
                                         {"42 Self 0.45", "SS+", "o1"},
                                         {"43 Self 0,1", "shd", "f1f1"},
                                         {"44 Self 0,0", "+", "o1"},
                                         {"45 Self 6,1,1,1,0,4,0", "m1m23", "o2"},
                                         {"45 Self 6,1,1,1,0,4,1", "m1m23", ""},
                                         {"46 Self 6,1,1,1,0,2,0", "1m23", "f2"},
                                         {"47 Self 0.125,1", "SSSS", "o1o1o1"},
                                         {"47 Self 0.125,0", "SSSS", "o1o1"},
                                         {"48 Self 6,1,1,1,0", "1!2", "f2"},
                                         {"49 Self 6,7,1,1,1,0", "1F2", "o2"},
                                         {"50 Self 6,7,1", "1f2", "f1"},
                                         {"51 Self Self,1", "S", "o1"},
                                         {"51 Self All,1", "+", ""},
                                         {"52 Self 23", "F.", "o1"},
                                         {"53 Self 23", "fc", "o1"},
                                         {"54 Self 0,0,0,1,1,1,0", "w2", "o2"},
                                         {"55 Self 1,1,1,0,1,0,1", "S", "x1"},
                                         {"56 Self 5|6,1|0,0|1,1|0,0", "123", "f2"},
                                         {"57 Self 1,3,1,1,1,0", "m2", "o2"},
                                         {"15 Self 0,1; cooldown 1", "SS.S", "x1x1"},
                                         {"15 Self 0,1; cooldown 1 waiting", "S.S", "x1"},
                                         {"15 Self 0,1; chance 0", "SS", ""},
                                         {"15 Self 0,1; if 4,0,0.45", "SS", "x1"},
                                         {"15 OtherOne 0,1", "Ss", "o1"}}) {
    // Carries both damage and healing, so that a single cast can serve triggers that look for
    // either.
    const SkillRow ball =
        Skill("execute 17; select Frontest Other; damage 0.5 Holy; heal 0.5", 6, "ball");
    // The tested skill has id 2, apart from the ball with 6 and the mate's skill with 8. The row's
    // text is put in whole, so it can bring further clauses such as "; cooldown 1".
    FourUnits field({ball, Skill(Format("when event {0}", row.when), 2)});
    field.own.SetAttackTarget(&field.foe);
    std::string fired;
    field.fight.On(field.own.PersonEvent.ExecuteSkillStart, [&](const SkillDetailInfo& skill,
                                                                int multiple, Person* trigger) {
      // Only addresses are compared, so a null trigger does no harm here. It reads as "x", as do
      // the other foe and the mate.
      const char* who = trigger == &field.own ? "o" : trigger == &field.foe ? "f" : "x";
      if (skill.id == 2) fired += Format("{0}{1}", who, multiple);
    });
    for (const char what : std::string_view(row.acts)) Act(field, what, ball);
    EXPECT_EQ(fired, row.fired) << row.when << " after " << row.acts;
    // The listener holds `fired` by reference, and `fired` is declared after `field` and so
    // destroyed before it. Leaving this to the end of the scope would let a late firing write to a
    // dead string.
    field.fight.CloseBooks();  // while `fired` stands
  }
}

// The answer deals damage itself, which could set off the same event again. It is tried both
// without a rise and with one of 0.2, because a delayed answer comes after the hit that caused it
// is over.
TEST_F(TriggersTest, AnAnswerDoesNotCountTowardsTheNext) {
  for (const char* rise : {"", "rise - 0.2; "}) {
    FourUnits field({Skill(Format("when event 26 Self 0,1; {0}execute 17; select Frontest Other; "
                                  "damage 0.1 Holy",
                                  rise),
                           2)});
    field.fight.Hit(field.own, field.foe, 100);
    field.fight.Advance(2);
    // The hit takes 100 and one answer takes 10, which leaves 390 of 500. A second answer would
    // make it 380.
    EXPECT_EQ(Life(field.foe), 390) << rise;
  }
}

TEST_F(TriggersTest, OnEnteringAndByTheClock) {
  Person& foe = fight.Defender();
  const std::string hits = "; execute 17; select All Other; even marching; damage ";
  // The three damages fall in different decimal places, so the remaining life tells which skill
  // struck and how often.
  fight.Attacker({.skills = {Skill("when entering" + hits + "1 Holy", 1),
                             Skill("when event 10 Self" + hits + "0.1 Holy", 2),
                             Skill("when every 2" + hits + "0.01 Holy", 3)}});
  fight.Advance(4.5f);
  // Entering takes 100, event 10 takes 10, and the clock takes 1 at 2 and again at 4 seconds, so
  // 1000 becomes 888.
  EXPECT_EQ(Life(foe), 888);
}

TEST_F(TriggersTest, ConditionsAreCheckedOnTheUnitsAndThePointThatTheSkillSelects) {
  struct Row {
    const char* condition;
    bool holds;
  };
  // Most conditions come in pairs, one that holds and one that fails on the same selection. In the
  // last row "5,1,9" is already known to fail for the caster, so the row shows that two conditions
  // must both hold.
  const std::vector<Row> rows{{"1,9; select All Other", true},
                              {"1,3; select All Other", false},
                              {"2,1; select All Other", true},
                              {"2,2; select All Other", false},
                              {"3,4; point Caster 3", true},
                              {"3,2; point Caster 3", false},
                              {"4,0.5,1; select Caster", true},
                              {"4,0,0.5; select Caster", false},
                              {"5,0,9; select Caster", true},
                              {"5,1,9; select Caster", false},
                              {"4,0,1; if 5,1,9; select Caster", false}};
  // The id of a skill is its position in `rows`, which is what lets the loop at the end look up
  // the trigger by `i`.
  std::vector<SkillRow> skills;
  for (const Row& row : rows)
    skills.push_back(Skill(Format("execute 17; if {0}", row.condition), int(skills.size())));
  const Person& unit = fight.Attacker({.skills = skills});
  for (const float x : {3.0f, 6.0f}) fight.Defender({.x = x});
  for (size_t i = 0; i < rows.size(); ++i) {
    // Asked without an event, hence no triggering unit. The defenders must stand by now, as
    // several rows select them.
    EXPECT_EQ(unit.personSkill.GetSkillTrigger(int(i))->CheckTrigger(nullptr, 1), rows[i].holds)
        << rows[i].condition;
  }
}

// The helper shares general 42 with `second` and was made before him, yet he is chosen only once
// `second` has fallen.
TEST_F(TriggersTest, AComboIsChargedByBallsAndLitWhileEnoughPartnersStand) {
  Person &first = fight.Attacker({.general = 41}), &helper = fight.Attacker({.general = 42}),
         &second = fight.Attacker({.general = 42});
  const Person& foe = fight.Defender();
  helper.personModel.isHelper = true;
  const SkillRow skill =
      Skill("needs 41|42; spirit 60; execute 17; select All Other; damage 1 Holy", 1, "combo");
  // The controller's list shares ownership of the combo, and `kept` holds it too, so the reference
  // below stays valid to the end of the test.
  const auto kept = std::make_shared<SkillTriggerCombo>(fight.battle(), *skill);
  SkillTriggerCombo& combo = *kept;
  fight.battle().attackController->comboSkillList.push_back(kept);
  combo.Init(Team::Attack);
  EXPECT_EQ(combo.useComboPersons, (Persons{&first, &second}));

  const SkillRow ball = Skill("execute 17; select Caster", 6, "ball");
  // The helper is not among the partners yet, so even three balls do not make the combo ready.
  fight.Cast(helper, ball, 3);
  EXPECT_FALSE(combo.triggerEnbaledNow());
  // Two balls of a partner bring the charge to 60, the amount that "spirit 60" asks for.
  fight.Cast(first, ball, 2);
  EXPECT_EQ(combo.prtCount(), 60);
  EXPECT_TRUE(combo.triggerEnbaledNow());

  second.ToDie();
  fight.Advance(3);
  EXPECT_EQ(combo.useComboPersons, (Persons{&first, &helper}));
  first.ToDie();
  EXPECT_TRUE(combo.skillLight());  // until he lies
  fight.Advance(3);
  EXPECT_FALSE(combo.skillLight());
  // Brings `first` back. The combo is ready without another ball, so the charge has outlasted the
  // deaths.
  fight.Affect(helper, first, "9,0.5");
  EXPECT_TRUE(combo.triggerEnbaledNow());

  // This is a counter and not a flag, so the same amount has to be taken off again. One forbidden
  // partner is enough to block the combo.
  helper.personModel.AddCount(Condition::ForbidSkill, 1);
  EXPECT_FALSE(combo.triggerEnbaledNow());
  helper.personModel.AddCount(Condition::ForbidSkill, -1);
  // Triggering spends the whole charge of 60 and deals 100 to the foe.
  combo.TriggerSkill();
  EXPECT_EQ(std::pair(Life(foe), combo.prtCount()), std::pair(900, 0));
}

}  // namespace
}  // namespace game
