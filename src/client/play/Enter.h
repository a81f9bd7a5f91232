#pragma once
#include <string>

namespace engine {
class Play;
}

namespace game {

class LocalWorld;

/// Logs the device's guest in, with a new role if he has none, and runs the game's own preload and
/// entrance. It returns at the home scene, with the entrance's dialogs closed. A player who is in
/// the game already is logged out first. The start is "newcomer", "veteran" or empty.
void Enter(engine::Play& play, LocalWorld& world, const std::string& start = "");

}  // namespace game
