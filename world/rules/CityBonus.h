#pragma once
#include "world/Visit.h"

// What his city adds to his incomes, rounded as the client shows it.
namespace game::world {

/// Raises the rewards whose screens call `LogicCity::AffectItemDatas`.
Items WithCityBonus(Items rewards, const Visit& visit);

/// Returns the experience that a card gives when it is fed.
int CardExpWithCityBonus(int experience, const Visit& visit);

/// Returns whether his level has opened the city.
bool HasCity(const Visit& visit);

}  // namespace game::world
