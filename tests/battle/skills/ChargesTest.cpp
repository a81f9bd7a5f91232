/*
 * Casts charging skills for one attacker and checks where he is midway, whom he has struck and
 * whether he is back at his starting place. Each parameter row feeds one skill and its readings to
 * the same test body, while a separate test cuts the charge short by killing its target.
 */
#include "battle/SkillTest.h"

namespace game {

namespace {

// In lives the caster comes first, so {1000, 800, 1000} means that the foe at 4 took two blows of
// 100 and the foe at 6 none.
struct DashCase {
  std::string name, skill;
  float midway, xThen;     // seconds, and where the caster is then
  std::vector<int> lives;  // at the end, of foes at 4 and 6
};
void PrintTo(const DashCase& row, std::ostream* out) { *out << row.name; }

class Dashes : public SkillTest, public testing::WithParamInterface<DashCase> {};

}  // namespace

TEST_P(Dashes, GoOutStrikeAndComeHome) {
  const DashCase& row = GetParam();
  Person& caster = fight.Attacker({.x = 1, .reach = 2});
  for (const float x : {4.0f, 6.0f}) fight.Defender({.x = x});
  Cast(caster, row.skill + "; select Frontest Other; point Caster 4; damage 1 Holy");
  fight.Advance(row.midway);
  EXPECT_NEAR(caster.x(), row.xThen, 0.3f);
  fight.Advance(2);
  EXPECT_EQ(Lives(), row.lives);
  EXPECT_NEAR(caster.x(), 1, 0.3f);
  EXPECT_FALSE(caster.actionSkill.looping());
}

INSTANTIATE_TEST_SUITE_P(
    Charges, Dashes,
    testing::Values(
        DashCase{
            "RideAndPutBack", "execute 35 Wave/Frost,5,Other,dash", 0.7f, 4.5f, {1000, 900, 1000}},
        DashCase{"RideThereAndBack", "execute 63 ,dash,5,Other", 1.2f, 3, {1000, 800, 1000}},
        DashCase{"Raid",
                 "execute 3506 strike,Slash/Steel|Body|0.4,0.25,back,0.3",
                 0.3f,
                 4,
                 {1000, 900, 1000}},
        DashCase{"Charge", "execute 5303 10,0.3", 0.5f, 3, {1000, 900, 1000}},
        DashCase{"StepAndSweepWithASlowWayBack",
                 "execute 5404 Aura/Steel,thrust,10,4,1.2,back,9",
                 0.5f,
                 5,
                 {1000, 900, 900}}),
    [](const auto& row) { return row.param.name; });

TEST_F(SkillTest, ADashBreaksWhereItsTargetFallsBeforeTheBlow) {
  fight.Defender({.x = 9});
  for (const std::string execute : {"5303 10,0.3", "3506 strike,,0.5,back,0.3"}) {
    Person &caster = fight.Attacker(), &foe = fight.Defender();
    Cast(caster, "execute " + execute + "; select Frontest Other; damage 1 Holy");
    fight.Advance(0.4f);
    // The foe has to fall while the dash is under way. Looping is read with no Advance in between,
    // so the break must happen within ToDie itself, and the later x above 2 shows that the caster
    // is not carried home.
    foe.ToDie();
    EXPECT_FALSE(caster.actionSkill.looping()) << execute;
    fight.Advance(2);
    EXPECT_GT(caster.x(), 2) << execute;
  }
}

}  // namespace game
