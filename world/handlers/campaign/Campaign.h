#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

void AddStages(Handlers& handlers);
void AddFirstClears(Handlers& handlers);
void AddEliteStages(Handlers& handlers);
void AddTower(Handlers& handlers);

/// Passes the stages of the normal campaign up to this one, without their rewards, and tells him.
void ReachStage(int stage, Visit& visit);

/// Notes the player as a stage's first clearer, unless a lord has been there before him.
void NoteFirstClear(const Row& stage, Visit& visit);
/// Returns whether the board of first clears holds a reward that he has not claimed.
bool HasFirstClearReward(Visit& visit);

}  // namespace game::world
