/*
 * Checks effects that are attached to units, on the body or at the feet, and deal their affect at
 * a moment within their run. That moment decides whether the affect comes at once, later or not at
 * all, and the cast normally outlives the blow until its effects end.
 */
#include "battle/SkillTest.h"

namespace game {

// A moment of 0 differs by skill: 8 strikes within the cast, while 805 and 47 never deal anything.
// For 46 the unit lacking 200 life gains 110 and the one lacking 900 gains 200, twice the plain
// 100, where the ceiling stops it. For 805 two units gain 151 each, but a lone one gains 201 and
// not the 302 of the pair.
CAST_CASES(Following,
           {"AtOnceWithoutAMoment",
            "execute 8 Petal/Jade,1,0; select All Other; damage 1 Holy",
            {{0, {1000, 900}, true}, {1.1f, {1000, 900}, false}}},
           {"AtItsMoment",
            "execute 3402 Petal/Jade,1,0.5; select All Other; damage 1 Holy",
            {{0.45f, {1000, 1000}}, {0.6f, {1000, 900}, true}}},
           {"HealsByWoundsUpToACeiling",
            "execute 46 Petal/Jade,1,0,7,0.5,10,1,2; select All Other; damage 1 Holy",
            {{0, {1000, 910, 300}}},
            {{.hp = 800, .hpMax = 1000}, {.hp = 100, .hpMax = 1000}}},
           {"SharesOneHealing",
            "execute 805 Petal/Jade,1,0.2,3,2; select All Other",
            {{0.3f, {1000, 251, 351}}},
            {{.hp = 100, .hpMax = 1000}, {.hp = 200, .hpMax = 1000}}},
           {"AShareHasACap",
            "execute 805 Petal/Jade,1,0.2,3,2; select All Other",
            {{0.3f, {1000, 301}}},
            {{.hp = 100, .hpMax = 1000}}},
           {"NoShareWithoutAMoment",
            "execute 805 Petal/Jade,1,0,3,2; select All Other",
            {{1.1f, {1000, 100}, false}},
            {{.hp = 100, .hpMax = 1000}}},
           {"OnTheBody",
            "execute 47 Burst/Jade,Body,1,0.5,0; select All Other; damage 1 Holy",
            {{0.45f, {1000, 1000}}, {0.6f, {1000, 900}, true}, {1.1f, {1000, 900}, false}}},
           {"OnTheBodyWithoutAMoment",
            "execute 47 Burst/Jade,Body,1,0,0; select All Other; damage 1 Holy",
            {{1.1f, {1000, 1000}, false}}});

// An effect of 0.5 seconds is gone before a blow due at 1. For 7601 only one of two equal foes is
// struck, although all are selected: he takes the first two affects, 100 + 200. A foe at exactly
// half his life already counts as below the mark and takes the third instead, 400.
CAST_CASES(AtFeet,
           {"AllTogether",
            "execute 7 Pillar/Fire,1,0.5; select All Other; damage 1 Holy",
            {{0.45f, {1000, 1000, 1000}},
             {0.55f, {1000, 900, 900}, true},
             {1.1f, {1000, 900, 900}, false}},
            {{}, {}}},
           {"TooLate",
            "execute 7 Pillar/Fire,0.5,1; select All Other; damage 1 Holy",
            {{2, {1000, 1000}, false}}},
           {"TwoAffectsForTheHale",
            "execute 7601 Pillar/Fire,0.5,0.2,0.5; select All Other; damage 1 Holy; damage 2 Holy; "
            "damage 4 Holy",
            {{2, {1000, 700, 1000}, true}},
            {{}, {}}},
           {"TheThirdAtTheMark",
            "execute 7601 Pillar/Fire,0.5,0.2,0.5; select All Other; damage 1 Holy; damage 2 Holy; "
            "damage 4 Holy",
            {{2, {1000, 100}}},
            {{.hp = 500, .hpMax = 1000}}});

// The second effect starts when the first ends, so the blow falls at 0.5 + 0.2 = 0.7 seconds and
// the cast closes at 0.5 + 0.6 = 1.1.
CAST_CASES(TwoStages,
           {"EachIsStruckOnceAfterItsOmen",
            "execute 44 Aura/Curse,0.5,Pillar/Curse,0.6,0.2; select All Other; damage 1 Holy",
            {{0.65f, {1000, 1000, 1000}},
             {0.85f, {1000, 900, 900}, true},
             {1.3f, {1000, 900, 900}, false}},
            {{}, {}}},
           {"BothOnTheBody",
            "execute 45 Aura/Curse,UnderFeet,0.5,Burst/Curse,Body,0.6,0.2; select All Other; "
            "damage 1 Holy",
            {{0.65f, {1000, 1000}}, {0.85f, {1000, 900}, true}, {1.3f, {1000, 900}, false}}});

}  // namespace game
