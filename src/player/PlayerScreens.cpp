#include "player/PlayerScreens.h"

#include "app/Toolkit.h"
#include "player/PanelLevelUp.h"
#include "player/PanelUnlockTips.h"
#include "player/bag/PanelSelectUse.h"
#include "player/bag/SceneWarehouse.h"
#include "player/callboard/PanelCallBoard.h"
#include "player/model/Unlock.h"
#include "player/page/PanelGiftConvert.h"
#include "player/page/PanelHead.h"
#include "player/page/PanelHeadSelect.h"
#include "player/page/PanelRename.h"
#include "player/page/PanelSystemSet.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

/// Features with a picture are presented, others only say what they wait for.
void ShowLockTip(const UnlockInfo& feature) {
  if (!feature.pic.empty()) {
    Open<PanelUnlockTips>(&feature);
  } else {
    Warn(Text(kOpensWhen) + GetUnlockConditionDes(feature, LevelAndStage));
  }
}

}  // namespace

void AddPlayerScreens(Screens& screens) {
  screens.Add<PanelCallBoard, PanelLevelUp, PanelUnlockTips>();
  screens.Add<PanelSelectUse, SceneWarehouse>();
  screens.Add<PanelHead, PanelHeadSelect, PanelRename, PanelSystemSet, PanelGiftConvert>();
  Service<LockTip>().show = ShowLockTip;
}

}  // namespace game
