#pragma once

namespace engine {
class Play;
}

namespace game {

/// The steps `stage` and `cast`.
void AddBattleSteps(engine::Play& play);

}  // namespace game
