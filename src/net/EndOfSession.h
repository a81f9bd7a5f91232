#pragma once

namespace game {

/// Once, at start-up: a logout forgets the connections of the session with all who listen to them.
/// The country war's server goes on.
void EndServersWithSession();

}  // namespace game
