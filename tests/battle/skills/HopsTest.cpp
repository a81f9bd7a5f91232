/*
 * Checks skills that pass from one unit to the next, weakening on the way, and the one that links
 * all targets together. The foes' positions decide where a chain goes and where it breaks off, and
 * the readings fall between hops to show their order.
 */
#include "battle/SkillTest.h"

namespace game {

// The first band deals 400, 200 and 100 and then stops, as the foe at 9 is 4 away from the last
// one and the reach is 1.5. Skill 31 weakens even its first blow, 800 to 400, and goes from 3 to 5
// before 9. Under a lasting effect its second strike lands on the same foe, and the one at 5 stays
// unhurt.
CAST_CASES(
    Hops,
    {"ABandBeginsAtFullStrengthAndStopsWhereNobodyIsNear",
     "execute 19 Ribbon/Jade,0.3,Body,0.5,5,0.5,1.5,0,0,1; select Frontest Other; damage 4 Holy",
     {{0.1f, {1000, 600, 1000, 1000, 1000}},
      {1.1f, {1000, 600, 800, 900, 1000}, true},
      {1.6f, {1000, 600, 800, 900, 1000}, false}},
     {{.x = 3}, {.x = 4}, {.x = 5}, {.x = 9}}},
    {"ABandThatMayRepeatGoesToAndFro",
     "execute 19 Ribbon/Jade,0.3,Body,0.2,3,1,1.5,0,1,0; select Frontest Other; damage 1 Holy",
     {{0.5f, {1000, 800, 900}, false}},
     {{.x = 3}, {.x = 4}}},
    {"HopsAreWeakenedFromTheFirstAndGoToTheNearest",
     "execute 31 ,,,0.5,5,0.5; select Frontest Other; damage 8 Holy",
     {{0.6f, {1000, 600, 1000, 800}},
      {1.1f, {1000, 600, 900, 800}, true},
      {1.6f, {1000, 600, 900, 800}, false}},
     {{.x = 3}, {.x = 9}, {.x = 5}}},
    {"AHopUnderAnEarlierEffectStrikesThatUnitAgain",
     "execute 31 Ring/Fire,1,0.1,0.3,2,0.5; select Frontest Other; damage 2 Holy",
     {{0.5f, {1000, 800, 1000}},
      {1.2f, {1000, 800, 1000}, true},
      {1.45f, {1000, 800, 1000}, false}},
     {{.x = 3}, {.x = 5}}},
    {"BandsToAllAtOnce",
     "execute 32 Ribbon/Gold,2,Body,Body; select All Other; damage 1 Holy",
     {{0, {1000, 900, 900}}, {1.9f, {1000, 900, 900}, true}, {2.1f, {1000, 900, 900}, false}},
     {{.x = 3}, {.x = 5}}});

TEST_F(SkillTest, ABandJumpsAtOnceFromAUnitThatIsRemoved) {
  Person &caster = fight.Attacker(), &first = fight.Defender(), &second = fight.Defender({.x = 4});
  Cast(caster,
       "execute 19 Ribbon/Jade,0.3,Body,5,2,1,2,0,0,0; select Frontest Other; damage 1 Holy");
  fight.Advance(0.1f);
  // The next hop is 5 seconds off, so the loss seen right after the removal can only come from
  // jumping at once.
  fight.battle().DestroyPerson(first);
  EXPECT_EQ(Life(second), 900);
}

}  // namespace game
