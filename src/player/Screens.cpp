#include "player/Screens.h"

#include "app/Toolkit.h"
#include "player/PanelLevelUp.h"
#include "player/PanelUnlockTips.h"
#include "player/bag/PanelSelectUse.h"
#include "player/bag/SceneWarehouse.h"
#include "player/callboard/PanelCallBoard.h"
#include "player/model/Unlock.h"
#include "ui/common/Tips.h"

namespace game {
namespace {

/// Features with a picture are presented, others only say what they wait for.
void ShowLockTip(const UnlockInfo& feature) {
  if (!feature.pic.empty()) {
    Open<PanelUnlockTips>(&feature);
  } else {
    Warn(Text(1293) + GetUnlockConditionDes(feature, LevelAndStage));
  }
}

}  // namespace

void AddPlayerScreens(Screens& screens) {
  screens.Add<PanelCallBoard, PanelLevelUp, PanelUnlockTips>();
  screens.Add<PanelSelectUse, SceneWarehouse>();
  Service<LockTip>().show = ShowLockTip;
}

}  // namespace game
