// The arena, the ladder, the world boss and escorts.
#include "ui/Feature.h"

#include "features/pvp/PvpScreens.h"

namespace game {

void AddPvpFeature(const Feature& feature) {
  for (const auto add : {AddArenaScene, AddArenaDialogs, AddLadderScene, AddHonorShop,
                         AddRivalDialogs, AddLadderLists, AddWorship, AddBossScene, AddEscortScene,
                         AddEscortSetUp, AddEscortRunDialogs, AddEscortTalents, AddEscortRanking,
                         AddEscortHelpers, AddInterceptLists, AddInterceptScene}) {
    add(feature.screens);
  }
}

}  // namespace game
