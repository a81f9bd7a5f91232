// Guilds, with their boss, auction, dungeon, studies and war.
#include "ui/Feature.h"

#include "features/guild/GuildScreens.h"
#include "features/guild/LogicArmGroup.h"

namespace game {

void AddGuildFeature(const Feature& feature) {
  for (const auto add :
       {AddGuildJoining, AddGuildHome, AddGuildManaging, AddGuildMembers, AddGuildLog,
        AddGuildBossCall, AddGuildBossFight, AddGuildAuction, AddGuildDungeon, AddGuildSalaries,
        AddGuildTech, AddGuildTree, AddGuildShop, AddGuildRedGifts, AddGuildWar, AddGuildWarBattle,
        AddGuildWarChests, AddGuildWarRanks}) {
    add(feature.screens);
  }
}

}  // namespace game
