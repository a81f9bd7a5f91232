#include "battle/SkillTest.h"

namespace game {

CAST_CASES(Blasts,
           {"AtItsMomentWithinItsRadius",
            "execute 1 Burst/Steel,1,0.5,Other,2; point CasterAttackTarget; damage 1.5 Holy",
            {{0.45f, {1000, 1000, 1000, 1000}},
             {0.6f, {1000, 850, 850, 1000}, true},
             {1.1f, {1000, 850, 850, 1000}, false}},
            {{.x = 3}, {.x = 4.5f}, {.x = 6}}});

}  // namespace game
