#pragma once
#include <string>

namespace engine {
class Play;
}

namespace game {

class LocalWorld;

struct PlayStart {
  std::string name;  // "newcomer", "veteran" or empty
  int country = 2;   // of a role that has to be created
};

/// Logs the device's guest in, with a new role if he has none, and runs the game's own preload and
/// entrance. It returns at the home scene, with the entrance's dialogs closed. A player who is in
/// the game already is logged out first.
void Enter(engine::Play& play, LocalWorld& world, const PlayStart& start = {});

}  // namespace game
