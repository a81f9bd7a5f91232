// What all casts share: selectors, motions, phases, and what becomes of bad rows.
#include "battle/SkillTest.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Sets up two attackers and three defenders whose places, lives and attack differ, so that a
// selector can be recognised by whom it picks.
class AnyCast : public SkillTest {
 protected:
  /// Returns the first selector of a line such as "select All Other".
  static SkillExeInfo RowOf(const std::string& line) { return *Skill(line)->ExeInfo(1); }

  // The members are initialised in the order written: `units` needs the caster, and `foe` needs
  // `units`. Changing the order would read members that do not exist yet.
  Person& caster = fight.Attacker();
  Persons units{&caster, &fight.Attacker({.x = -1, .hp = 300, .hpMax = 1000, .general = 46}),
                &fight.Defender({.x = 2, .attack = 300}),
                &fight.Defender({.x = 3.5f, .hp = 500, .hpMax = 2000}),
                &fight.Defender({.x = 6, .hp = 400, .general = 46})};
  Person& foe = *units[2];
};

TEST_F(AnyCast, SelectsUnits) {
  // A digit is a position in `units`, and the order of digits is the order in which the selector
  // returns them, as "43" from the back shows. The caster stands at 0, so a round of 2.5 reaches
  // the units at -1 and 2 but not the one at 3.5.
  for (const auto& [selector, expected] : std::vector<std::pair<std::string, std::string>>{
           {"Caster", "0"},
           {"CasterAttackTarget", "2"},
           {"CasterHurter", ""},
           {"All Other", "234"},
           {"Other Self", "1"},
           {"Frontest Other", "2"},
           {"Backest Self", "1"},
           {"Rd Other,5", "234"},
           {"MaxAttri Other,1", "2"},
           {"MinAttri Other,9", "4"},
           {"MinHpPercent Other", "3"},
           {"CasterRound All,2.5", "12"},
           {"CasterRoundIncCaster Self,2", "01"},
           {"CasterAttackRound Other,2,9", "3"},
           {"CasterAttackRoundIncTarget Other,2,9", "23"},
           {"CasterOutRd Other,2.5,9", "34"},
           {"Trigger", "3"},
           {"TriggerRoundIncTrigger Self,2", "23"},
           {"CasterFront Other,4", "23"},
           {"BackestMultiple Other,2", "43"},
           {"FarestInRadius Other,5", "3"},
           {"FarestOutRadius Other,3", "4"},
           {"MaxHpPercent Other", "2"},  // the first of two
           {"CasterAttackTargetQuality 0", "2"},
           {"CasterAttackTargetQuality 1", ""},
           {"CasterRoundRd Self,2,9", "1"},
           {"TriggerRound Other,3.6", "0"},  // the side is seen from the trigger
           {"FrontestMultiple Other,2", "23"},
           {"FrontestRound Other,2", "23"},
           {"BackestRound Other,1", "4"},
           {"Profession All,4", "14"}}) {
    std::string found;
    const auto row = RowOf("select " + selector).personSelectors[0];
    // The unit at 3.5 plays the trigger throughout, so selectors around the trigger measure from
    // there.
    for (Person* unit : SkillExecuter::GetPersons(caster, units[3], row)) {
      found += char('0' + (std::ranges::find(units, unit) - units.begin()));
    }
    EXPECT_EQ(found, expected) << selector;
  }
}

TEST_F(AnyCast, SelectsPoints) {
  // Seen from the foe at 2, who faces the attackers: 1.5 ahead of him is 0.5, and "Other" means
  // the units at 0 and -1, whose middle is -0.5.
  for (const auto& [selector, x] :
       std::vector<std::pair<std::string, float>>{{"Caster 1.5,0,0", 0.5f},
                                                  {"CasterAttackTarget", 0},
                                                  {"All Other", -0.5f},
                                                  {"BackestPerson Other", -1},
                                                  {"MostPersonInRange Other,3", 0},  // the last
                                                  {"EstCaster 0,1,2", 0.3f},  // in his own scale
                                                  {"Trigger", 3.5f}}) {
    const auto row = RowOf("point " + selector).pointSelectors[0];
    EXPECT_NEAR(SkillExecuter::GetPoint(foe, units[3], row).x, x, 0.01f) << selector;
  }
}

TEST_F(AnyCast, MotionsHitInTheirOrder) {
  Scope scope(fight.battle());
  const Persons foes(units.begin() + 2, units.end());
  // The pointer only names the type of motion and is never followed, so a null one will do. Hits
  // are noted by the place of the unit, and the motion has to finish within the 2.5 seconds,
  // because its callbacks refer to the local string.
  const auto hitsOf = [&]<class Motion>(Motion*, typename Motion::Settings settings) {
    std::string hits;
    Object& effect = Object::Make("Effect", fight.field().FightNode());
    // Turns the effect towards the defenders, along x.
    effect.SetEuler({0, 90, 0});
    Motion& motion = scope.PlayOn<Motion>(effect, settings);
    motion.returnGO = false;
    motion.WhenHit([&](Person& unit) { hits += Format("{0} ", unit.x()); });
    motion.WhenOver([&] { hits += "end"; });
    fight.Advance(2.5f);
    return hits;
  };
  // From 1 over a length of 4 the sweep reaches 5, and the fronts reach 2 either way from 3, so
  // the unit at 6 stays out of both.
  const PointMotion sweep{.pt = {1, 0, 0}, .length = 1, .affectLength = 4, .affectPersons = foes};
  const PointMotion fronts{.pt = {3, 0, 0}, .length = 1, .affectRadius = 2, .affectPersons = foes};
  // One second each way, so there and back still fits into the time allowed.
  const AniTwoPointStraight::Settings flight{
      .start = {0, 0, 0}, .end = {5, 0, 0}, .speed = 5, .affectPersons = foes};
  EXPECT_EQ(hitsOf((AniFixedPointOnceNearToFar*){}, sweep), "2 3.5 end");
  EXPECT_EQ(hitsOf((AniFixedPointOnceFarToNear*){}, sweep), "3.5 2 end");
  EXPECT_EQ(hitsOf((AniFixedPointOnceOutsideToInside*){}, fronts), "3.5 2 end");
  EXPECT_EQ(hitsOf((AniFixedPointOnceInsideToOutside*){}, fronts), "2 3.5 end");
  EXPECT_EQ(hitsOf((AniTwoPointStraightThrough*){}, flight), "2 3.5 end");
  EXPECT_EQ(hitsOf((AniTwoPointPingPongThrough*){}, flight), "2 3.5 3.5 2 end");
  // Given no units to affect, so all it can report is its end.
  EXPECT_EQ(hitsOf((AniTwoPointParabola*){}, {{0, 1, 0}, {4, 0, 0}, 45, 4}), "end");
  EXPECT_EQ(hitsOf((AniTwoPointStraight*){}, {.end = {5, 0, 0}}), "end");  // without a speed
}

TEST_F(AnyCast, AMissileFollowsItsUnitAndOutlastsIt) {
  const char* shot = "execute 10 Arrow/Steel,5; select Trigger; damage 1 Holy";
  Cast(caster, shot, 1, &foe);
  Cast(caster, shot, 1, units[3]);
  fight.Advance(0.1f);
  // Moves the target from 2 to 8 while the missile is under way. At a speed of 5 the hit is now
  // due at about 1.6 instead of 0.4.
  foe.MoveBy(6);
  fight.battle().DestroyPerson(*units[3]);
  fight.Advance(1);
  // At 1.1 the shot at the vanished unit has flown its 3.5 and ended, while the other is still
  // chasing, so one executer is left.
  EXPECT_EQ(std::pair(Life(foe), caster.personSkill.skillExecuters.size()),
            std::pair(1000, size_t(1)));
  fight.Advance(0.8f);
  EXPECT_EQ(std::pair(Life(foe), caster.personSkill.skillExecuters.size()),
            std::pair(900, size_t(0)));
}

TEST_F(AnyCast, ACloseUpOnlyDelaysTheCastsOfOthers) {
  Cast(caster, "execute 1 Burst/Steel,1,0.5,Other,1; point CasterAttackTarget; damage 1 Holy");
  fight.Advance(0.2f);
  // The close-up begins at 0.2 and holds up the caster's blast for 0.7, which moves it from 0.5 to
  // 1.2. The two checks stand at 1.1 and 1.3.
  fight.Cast(foe, Skill("rise greatSpell 0.7; execute 17; select Caster", 2, "great"));
  fight.Advance(0.9f);
  EXPECT_EQ(Life(foe), 1000);
  fight.Advance(0.2f);
  EXPECT_EQ(Life(foe), 900);
}

TEST_F(AnyCast, ABadRowIsOneLineAndTheFightGoesOn) {
  // The rows break at different stages: an unknown number, a missing or malformed argument, an
  // unknown affect, file or motion, and a word that cannot be read. The complaint names the
  // culprit, or the skill or line where it sits.
  for (const auto& [lines, complaint] : std::vector<std::pair<std::string, std::string>>{
           {"execute 999", "999"},
           {"execute 10 Arrow/Steel; select Frontest Other", "skill 1"},
           {"execute 10 Arrow/Steel,fast; select Frontest Other", "skill 1"},
           {"execute 17; select Caster; affect 999", "999"},
           {"execute 17; select Caster; add 1; buff 1 gain 1; execute 999", "999"},
           {"execute 17; select Caster; heal 1; hit No/Such", "No/Such"},
           {"rise limp 0.1; execute 17; select Caster", "limp"},
           {"execute 17; select Caster; smite 3", "line 4"}}) {
    fight.Cast(caster, Skill(lines));
    fight.Advance(0.5f);
    // Lets a case that only warned pass through the same check for exactly one message. The
    // warnings are emptied afterwards so that they do not count for the next row.
    if (errors.empty()) errors = warnings;  // a missing file is only that
    warnings.clear();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(complaint))) << lines;
    // The rows share one fight, so a cast left behind by one would disturb those after it.
    EXPECT_TRUE(caster.personSkill.skillExecuters.empty()) << lines;
  }
}

TEST_F(AnyCast, AChainThatCallsItselfEnds) {
  // The answer deals damage to the trigger and so raises the same event again, even at a damage of
  // 0. The chain must be cut with a single error.
  const SkillRow echo = Skill("when event 43 Self 0,0; execute 17; select Trigger; damage 0 Holy");
  fight.Strike(fight.Attacker({.skills = {echo}}), foe);
  EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
}

TEST_F(AnyCast, TheNotationKnowsSizesLevelsAndNames) {
  const auto written = world::ReadSkills(
      "skill 7 斩击 斩 ball # a comment\n text 造成$1点伤害，攻击提高%2。\n execute 17\n"
      " damage ~<1;2;4> Magic\n 3: raise AttackDamagePct ~0.5\n",
      "test");
  const auto skill = SkillDetailInfo::Parse(*Xml::Parse(written.at(0).asset), 51);
  // The line marked "3:" belongs to three balls only, so with two there is just the damage.
  EXPECT_EQ(skill->ExeInfo(2)->affects.size(), 1u);
  // Two balls take the second size, 2. At level 51 a value with "~" has grown by a hundredth of
  // itself for each of 50 levels, so 2 * 1.5 = 3.
  EXPECT_THAT(skill->ExeInfo(2)->affects[0].executeArgs, ElementsAre("1", "3", "2", "0", "0", "0"));
  EXPECT_THAT(skill->ExeInfo(3)->affects[1].executeArgs, ElementsAre("0", "0.75", "2", "0"));
  // The formulas give the values at both ends: 3.96 + 0.04 = 4 at level 1, and 49.5 + 51 * 0.5 =
  // 75 percent at level 51, which agrees with the 0.75 above.
  EXPECT_THAT(written[0].row,
              HasSubstr("/{攻击*(3.96+等级*0.04)}点伤害，攻击提高{(49.5+等级*0.5)}%"));
}

}  // namespace

// At a speed of 5 the foes at 3 and 7 are reached at 0.6 and 1.4, each by a missile of his own,
// and the cast lasts until the later one. In the raid the foe has lost 100 by 0.4 and 200 more by
// 1, so the first stroke brings the first damage and the last stroke the second.
CAST_CASES(
    FirstCasts,
    {"AShotForEach",
     "execute 10 Arrow/Steel,5; select All Other; damage 1 Holy",
     {{0.2f, {1000, 1000, 1000}}, {0.9f, {1000, 900, 1000}, true}, {1.7f, {1000, 900, 900}, false}},
     {{.x = 3}, {.x = 7}}},
    {"PulsesFramedByBuffs",
     "execute 7406 2,0.5,1,0,0; select All Other; damage 1 Holy; buff 1 debuff 9; "
     "execute 20 0,1,1,1,0,1",
     {{0.6f, {1000, 800, 400}}, {2, {1000, 600, 300}, true}},
     {{}, {.hp = 500}}},
    {"ARaidEndsWithItsOwnAffect",
     "execute 3501 strike|thrust,0.25|0.25,Slash/Steel|Slash/Steel,Body,1,back,0.3,1; "
     "damage 1 Holy; damage 2 Holy",
     {{0.4f, {1000, 900}}, {1, {1000, 700}, true}, {2.5f, {1000, 700}, false}}});

}  // namespace game
