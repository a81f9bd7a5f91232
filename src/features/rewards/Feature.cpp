// Reward hubs, sign-in and achievements.
#include "ui/Feature.h"

#include "features/rewards/LogicAchievement.h"
#include "features/rewards/achievements/PanelAchDoneDialog.h"
#include "features/rewards/achievements/SceneAchievement.h"
#include "features/rewards/games/PanelTurntable.h"
#include "features/rewards/games/PanelWishPool.h"
#include "features/rewards/games/SceneLuckyCat.h"
#include "features/rewards/hubs/RewardHub.h"
#include "features/rewards/mastery/SceneMastery.h"
#include "features/rewards/paying/PanelBetaReward.h"
#include "features/rewards/paying/PanelGrowPlan.h"
#include "features/rewards/paying/PanelPayRebate.h"
#include "features/rewards/paying/PanelPayReward.h"
#include "features/rewards/paying/PanelWelfareCard.h"
#include "features/rewards/paying/SceneFirstCharge.h"
#include "features/rewards/rankings/GoldRankings.h"
#include "features/rewards/rankings/PanelScoreTopReward.h"
#include "features/rewards/rankings/RankingDialogs.h"
#include "features/rewards/sign/SceneOnlineReward.h"
#include "features/rewards/sign/SceneSign.h"
#include "features/rewards/welfare/DayLists.h"
#include "features/rewards/welfare/PanelCumulativeNum.h"
#include "features/rewards/welfare/PanelFestiveExchange.h"
#include "features/rewards/welfare/SingleClaims.h"

namespace game {

// Hands the feature's screen classes to Screens as types, so no screen is built by the code here.
// The calls follow the folders of the headers above: hubs and welfare first, then paying,
// rankings, games, sign-in and achievements with mastery. A new screen of this feature belongs in
// the call of its group.
void AddRewardsFeature(const Feature& feature) {
  Screens& screens = feature.screens;
  screens.Add<SceneRevenueRewardEntry, SceneWealRewardEntry>();
  screens.Add<PanelLoginReward, PanelNewOpenReward, PanelUpgradeAward, PanelGroupSkillsReward,
              PanelCumulativeNum, PanelDayAction, PanelAppraise, PanelFestiveExchange>();
  screens.Add<PanelPayReward, PanelPayRebate, PanelWelfareCard, PanelGrowPlan, PanelBetaReward,
              SceneFirstCharge>();
  screens.Add<PanelScoreTopReward, PanelScoreTopRanking, PanelScoreTopRankReward, PanelPayRank,
              PanelConsumeRankMain, PanelConsumeRank, PanelConsumeResward>();
  screens.Add<PanelTurntable, PanelWishPool, SceneLuckyCat>();
  screens.Add<SceneSign, SceneOnlineReward>();
  // LogicAchievement opens PanelAchDoneDialog by its PanelName and doesn't include its header, so
  // it relies on the class being listed here. PanelAchievementAtt is opened by type, from
  // SceneAchievement.
  screens.Add<SceneAchievement, PanelAchievementAtt, PanelAchDoneDialog, SceneMastery>();

  // The returned logic is dropped on purpose. The step is there for the constructor of
  // LogicAchievement, which installs the handlers of the server's messages; news of a completed
  // achievement can come while another scene is open.
  feature.entrance.Set(EnterStep::Achievements, [] { GetLogic<LogicAchievement>(); });
}

}  // namespace game
