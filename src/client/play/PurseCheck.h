#pragma once

namespace engine {
class Play;
}

namespace game {

class LocalWorld;

/// Adds the step "purses", which fails unless the client counts what the world counts: money,
/// level, stamina, the bag and the cards. A play that ends logged in does the same by itself,
/// unless it has made trouble or pushed messages; one with "extremes" does it before that step.
void AddPurseCheck(engine::Play& play, LocalWorld& world);

}  // namespace game
