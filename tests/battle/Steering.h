#pragma once

namespace game {

class TeamController;

/// Makes at most one tap, as a player would who has understood the game: he fires threes, lets the
/// row fill before he clears away what keeps them apart, heals only the wounded, and saves his
/// best for the next wave when this one is nearly beaten.
void Steer(TeamController& team);

}  // namespace game
