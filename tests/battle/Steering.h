#pragma once

namespace game {

class TeamController;

/// Makes at most one tap, as a player would who has understood the game: he fires threes, lets the
/// row fill, and then clears away what keeps the most balls apart.
void Steer(TeamController& team);

}  // namespace game
