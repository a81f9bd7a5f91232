#pragma once

#include "ui/Screens.h"

namespace game {

// Each screen of the guild, or small family of them, stands in one file with its rows.

void AddGuildJoining(Screens& screens);
void AddGuildHome(Screens& screens);
void AddGuildManaging(Screens& screens);
void AddGuildMembers(Screens& screens);
void AddGuildLog(Screens& screens);

void AddGuildBossCall(Screens& screens);
void AddGuildBossFight(Screens& screens);
void AddGuildAuction(Screens& screens);
void AddGuildDungeon(Screens& screens);

void AddGuildSalaries(Screens& screens);
void AddGuildTech(Screens& screens);
void AddGuildTree(Screens& screens);
void AddGuildShop(Screens& screens);
void AddGuildRedGifts(Screens& screens);

void AddGuildWar(Screens& screens);
void AddGuildWarBattle(Screens& screens);
void AddGuildWarChests(Screens& screens);
void AddGuildWarRanks(Screens& screens);

}  // namespace game
