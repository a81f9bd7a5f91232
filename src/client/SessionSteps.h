#pragma once

namespace game {

/// Hands down what each floor ends when the player logs out.
void AddSessionSteps();

}  // namespace game
