#pragma once
#include "world/Visit.h"

// What his city adds to his incomes, rounded as the client shows it.
namespace game::world {

/// For the rewards whose screens call `LogicCity::AffectItemDatas`.
Items WithCityBonus(Items rewards, const Visit& visit);

/// The experience that a card which is fed gives.
int CardExpWithCityBonus(int experience, const Visit& visit);

/// Whether his level has opened the city.
bool HasCity(const Visit& visit);

}  // namespace game::world
