// The state war: the countries' map of cities, on a server of its own.
#include "ui/Feature.h"

#include "features/state_war/camp/PanelStateWarsBatLog.h"
#include "features/state_war/camp/PanelStateWarsCamp.h"
#include "features/state_war/camp/PanelStateWarsOffice.h"
#include "features/state_war/camp/PanelStateWarsRankReward.h"
#include "features/state_war/camp/PanelStateWarsReward.h"
#include "features/state_war/camp/PanelStateWarsTask.h"
#include "features/state_war/chat/PanelStateWarsChat.h"
#include "features/state_war/city/PanelStateWarCity.h"
#include "features/state_war/city/PanelStateWarLookUser.h"
#include "features/state_war/city/WarResults.h"
#include "features/state_war/jingzhou/JingZhouLists.h"
#include "features/state_war/jingzhou/PanelJingZhouInfo.h"
#include "features/state_war/jingzhou/PanelJingZhouWar.h"
#include "features/state_war/map/SceneStateWar.h"
#include "features/state_war/map/stateWarMapEffect.h"
#include "features/state_war/points/PanelStateWarAlert.h"
#include "features/state_war/points/PanelStateWarBatchBuy.h"
#include "features/state_war/points/PanelStateWarBuff.h"
#include "features/state_war/shop/PanelStateWarShopBuy.h"
#include "features/state_war/shop/SceneStateWarsExploit.h"

namespace game {

// Makes the screens and the named type of the state war known to the program through the given
// Feature. The classes are passed as template arguments, so each must be declared by an include
// above, and a new screen of this feature belongs in one of these lists.
void AddStateWarFeature(const Feature& feature) {
  Screens& screens = feature.screens;
  // Scenes and panels go through the same Add; the map's scene stands beside its panels here.
  screens.Add<SceneStateWar, PanelStateWarAlert, PanelStateWarBatchBuy, PanelStateWarBuff,
              PanelStateWarsChat>();
  // The win and fail panels have no include of their own name, so an include that seems unused may
  // be what declares them.
  screens.Add<PanelStateWarCity, PanelStateWarLookUser, PanelStateWarWin, PanelStateWarFail>();
  screens.Add<PanelJingZhouWar, PanelJingZhouInfo, PanelJingZhouLog, PanelJingZhouRank,
              PanelJingZhouResult>();
  screens.Add<PanelStateWarsCamp, PanelStateWarsOffice, PanelStateWarsRankReward,
              PanelStateWarsReward, PanelStateWarsTask, PanelStateWarsBatLog>();
  screens.Add<SceneStateWarsExploit, PanelStateWarShopBuy>();
  // This is not a screen, so it goes to the type registry under a text name. Renaming the class
  // does not change that text, and whoever looks it up must use the same spelling.
  feature.types.Add<stateWarMapEffect>("stateWarMapEffect");
}

}  // namespace game
