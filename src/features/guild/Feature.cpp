// Guilds, with their boss, auction, dungeon, studies and war.
#include "login/enter/Feature.h"

namespace game {

void AddGuildFeature(const Feature& feature) {}

}  // namespace game
