// The campaign in its three tiers, biographies and the tower.
#include "ui/Feature.h"

#include "features/campaign/LogicPve.h"
#include "features/campaign/biography/PanelBiographiesReset.h"
#include "features/campaign/biography/PanelBiographyStage.h"
#include "features/campaign/biography/SceneBiographies.h"
#include "features/campaign/boxes/PanelFirstKill.h"
#include "features/campaign/boxes/StarBoxes.h"
#include "features/campaign/elite/EliteRanking.h"
#include "features/campaign/elite/EliteScene.h"
#include "features/campaign/elite/EliteSelection.h"
#include "features/campaign/elite/EliteStageDialog.h"
#include "features/campaign/map/ScenePveMain.h"
#include "features/campaign/stage/PanelRaidsClearing.h"
#include "features/campaign/stage/PanelStage.h"
#include "features/campaign/tower/SceneMilitaryTactics.h"
#include "features/campaign/tower/TowerDialogs.h"
#include "features/campaign/widgets/Highlights.h"

namespace game {

// Enters the campaign's screens, named types and preload step into the feature that is passed in.
// `screens` is a reference, so the additions land in the feature's own registry and not in a copy.
void AddCampaignFeature(const Feature& feature) {
  Screens& screens = feature.screens;
  screens.Add<ScenePveMain, PanelSelectPart, PanelStage, PanelStage2, PanelStarReward>();
  screens.Add<PanelRaidsClearing, PanelFirstKill>();
  screens.Add<ScenePveMainElites, PanelSelectPartElites, PanelStageElites, PanelStarElitesReward,
              PanelStarElitesRank>();
  // The hell tier mirrors the elite one, entry for entry: scene, part selection, stage, star
  // reward and star rank. A dialog added to one tier often needs its counterpart in the other.
  screens.Add<ScenePveMainHell, PanelSelectPartHell, PanelStageHell, PanelStarHellReward,
              PanelStarHellRank>();
  screens.Add<SceneBiographies, PanelBiographyStage, PanelBiographyReward, PanelBiographiesReset>();
  screens.Add<SceneMilitaryTactics, PanelChallengeRanking, PanelChallengeReward,
              PanelMilitaryTacticsProp>();

  // The text is the key of the type and is not derived from the class, so renaming a class alone
  // leaves its key as it was.
  feature.types.Add<PlaceLight>("PlaceLight");
  feature.types.Add<AlphaWin>("AlphaWin");
  feature.types.Add<JumpWin>("JumpWin");

  // The event that reports the end comes first, the request that starts the step second.
  feature.preload.Set<LogicPve>(PreloadStep::Campaign, &LogicPve::onRefreshPartFinish,
                                &LogicPve::RefreshPart);
}

}  // namespace game
