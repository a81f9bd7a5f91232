#pragma once

namespace engine {
class Play;
}

namespace game {

class LocalWorld;

/// Adds the steps that know the game's screens and servers; docs/plays.md lists them.
void AddGameSteps(engine::Play& play, LocalWorld& world);

}  // namespace game
