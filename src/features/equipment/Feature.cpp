// A general's details, his equipment, the forge and divine weapons.
#include "login/enter/Feature.h"

namespace game {

void AddEquipmentFeature(const Feature& feature) {}

}  // namespace game
