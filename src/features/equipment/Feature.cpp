// A general's details, his equipment, the forge and divine weapons.
#include "ui/Feature.h"

#include "features/equipment/details/CardEquipInfo.h"
#include "features/equipment/details/SceneCardInfo.h"
#include "features/equipment/enchant/PaneEnchantSelectNeq.h"
#include "features/equipment/enchant/SceneEnchant.h"
#include "features/equipment/forge/PanelForgeMaster.h"
#include "features/equipment/forge/SceneForge.h"
#include "features/equipment/pieces/DialogNewEquipTip.h"
#include "features/equipment/pieces/PanelNewEquipLib.h"
#include "features/equipment/pieces/PanelNewEquipRelase.h"
#include "features/equipment/pieces/Refining.h"
#include "features/equipment/pieces/SceneEquipShop.h"
#include "features/equipment/stones/PanelStoneCompose.h"
#include "features/equipment/stones/PanelcardStone.h"
#include "features/equipment/weapons/SceneDivineTroops.h"
#include "features/equipment/weapons/WeaponDialogs.h"
#include "ui/tips/PressTips.h"

namespace game {

// Adds the screens and dialogs of this feature by their types, then sets the function that fills
// the equipment tip. A panel that other code here opens by type, as CardEquipInfo does with
// PanelBreakSuccess, has its place in these lists.
void AddEquipmentFeature(const Feature& feature) {
  Screens& screens = feature.screens;
  screens.Add<SceneCardInfo, PanelBreakSuccess, PanelcardStone, PanelStoneCompose>();
  screens.Add<PanelNewEquipLib, PanelNewEquipRelase, SceneEquipShop>();
  screens.Add<PanelRefine, PanelBreakEquipSuccess, PanelEquipBack>();
  screens.Add<SceneEnchant, PaneEnchantSelectNeq, SceneForge, PanelForgeMaster>();
  screens.Add<SceneDivineTroops, PanelDivineTroopsBatch, PanelDivineTroopsSkillUp,
              PanelDivineTroopCard>();

  // The tip gets its filling through a service that holds a function, so this is the one place
  // that ties it to SetNewEquipTip. The lambda captures nothing and therefore does not depend on
  // `feature` after this call.
  Service<PressTip_NewEquipInfo::Opener>().open = [](Object& at, const NewEquipInfo& row) {
    SetNewEquipTip(at, row);
  };
}

}  // namespace game
