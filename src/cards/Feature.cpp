// Generals and their cards.
#include "login/enter/Feature.h"

namespace game {

void AddCardsFeature(const Feature& feature) {}

}  // namespace game
