/*
 * Checks skills that strike around a point on the ground. The first table follows moving fronts,
 * where the distance from the point decides when a foe is hit; the second covers blasts that fall
 * at a set moment, singly or in a row.
 */
#include "battle/SkillTest.h"

namespace game {

// Distances from the point explain the order. In the first row foes stand 1, 4 and 6 away with a
// reach of 5: the middle one is hit first, the near one later and the far one never. Closing in,
// the foe at the centre comes last; spreading out, he is not hit at all.
CAST_CASES(Fronts,
           {"ComesBackFromAfar",
            "execute 4 Ring/Fire,1,Other,5; point Caster 2; damage 1 Holy",
            {{0.5f, {1000, 1000, 900, 1000}}, {1.2f, {1000, 900, 900, 1000}, false}},
            {{.x = 3}, {.x = 6}, {.x = 8}}},
           {"ClosesInOnTheCentre",
            "execute 5 Ring/Fire,1,Other,2; point Caster 5; damage 1 Holy",
            {{0.5f, {1000, 900, 1000, 1000}}, {1.2f, {1000, 900, 900, 1000}, false}},
            {{.x = 3.5f}, {.x = 5}, {.x = 8}}},
           {"SpreadsAndSparesTheVeryCentre",
            "execute 6 Ring/Fire,1,Other,2; point Caster 5; damage 1 Holy",
            {{0.5f, {1000, 1000, 1000, 900}}, {1.2f, {1000, 900, 1000, 900}, false}},
            {{.x = 3.5f}, {.x = 5}, {.x = 5.5f}}});

// An affect needs its effect to be alive at that moment: an effect of 0.5 seconds never deals a
// blow due at 1. Likewise a blast of 0.3 is gone before the next point's turn at 0.5, which ends
// the row, while one of 0.7 bridges the gap. In the last row the idle foe loses 2 x 100 + 50 and
// the acting one 100 + 50.
CAST_CASES(
    Craters,
    {"HitsTheChosenFarFromThePoint",
     "execute 40 Ring/Fire,1,0.5; point Caster -9; select Backest Other; damage 1 Holy",
     {{0.45f, {1000, 1000, 1000}}, {0.6f, {1000, 1000, 900}, true}},
     {{.x = 3}, {.x = 6}}},
    {"TheEffectEndsBeforeItsMoment",
     "execute 40 Ring/Fire,0.5,1; point Caster 3; select All Other; damage 1 Holy",
     {{2, {1000, 1000}, false}}},
    {"ABlastForEachPoint",
     "execute 55 Ring/Fire,0.7,0,Other,1,0.5; point Caster 3; point Caster 6; damage 1 Holy",
     {{0.2f, {1000, 900, 1000}}, {0.8f, {1000, 900, 900}, true}, {1.4f, {1000, 900, 900}, false}},
     {{.x = 3}, {.x = 6}}},
    {"AGapEndsTheRow",
     "execute 55 Ring/Fire,0.3,0,Other,1,0.5; point Caster 3; point Caster 6; damage 1 Holy",
     {{1.4f, {1000, 900, 1000}, false}},
     {{.x = 3}, {.x = 6}}},
    {"TheIdleTakeTheFirstAffectScaled",
     "execute 5505 Ring/Fire,0.7,0.2,Other,3,2; point Caster 5; damage 1 Holy; damage 0.5 Holy",
     {{0.3f, {1000, 750, 850}}},
     {{.x = 3}, {.x = 7, .acts = true}}});

}  // namespace game
