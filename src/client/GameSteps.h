#pragma once

namespace engine {
class Play;
}

namespace game {

class LocalWorld;

/// Adds the steps with which plays of a feature begin: "enter" puts a new player into the game
/// without the road in, "open" shows a dialog or scene by its name, "link" follows a command link.
void AddGameSteps(engine::Play& play, const LocalWorld& world);

}  // namespace game
