#pragma once

namespace game {

/// The leaderboards, as the server numbers them.
enum class RankKind { Level = 1, Power, Achievement, Guild };

}  // namespace game
