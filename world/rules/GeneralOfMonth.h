#pragma once
#include "world/Visit.h"

// The general of the month joins whoever has signed in often enough. The reward is a letter to him,
// which calls the general of the month in which it was earned, whenever it is opened.
namespace game::world {

/// Months count from 1.
int GeneralOfMonth(int month, const Visit& visit);
/// Call it with the rewards of a month that are given or sent to the player.
void NoteLetters(const Items& rewards, int month, Visit& visit);
/// Returns the cards that so many letters bring, the oldest first.
Items OpenLetters(int count, Visit& visit);

}  // namespace game::world
