/*
 * Declares the functions with which the activities add their handlers to the table that the caller
 * passes in.
 */
#pragma once
#include "world/handlers/Handlers.h"

namespace game::world {

void AddExpeditions(Handlers& handlers);
void AddShops(Handlers& handlers);
void AddDrummer(Handlers& handlers);
void AddWelcomeBack(Handlers& handlers);
void AddDiceAndFlashSale(Handlers& handlers);
void AddPaidEvents(Handlers& handlers);
void AddSocialRewards(Handlers& handlers);

}  // namespace game::world
