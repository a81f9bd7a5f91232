#pragma once
#include <bitset>

#include "app/session/BaseModel.h"

namespace game {

class CorpsModel;

/// The red dots: one for each badge of the home scene and for each entry of the two reward hubs.
enum Hint {
  hintUserHead,
  hintFriends,
  hintMail,
  hintFirstReCharge,
  hintLuckCat,
  hintDaily,
  hintAchievement,
  hintSigIn,
  hintGeneral,
  hintCorps,
  hintLuckyCard,
  hintArmGroup,
  hintGoddess,
  hintCampaign,  // nothing lights this one
  hintChat,
  hintRevenueReward,  // sums up the revenue hub
  hintWealReward,     // sums up the welfare hub
  hintWar,            // sums up the fights
  hintEscort,
  hintOverExplore,
  hintStarMansion,
  hintForge,  // nothing lights this one
  hintBoss,
  hintTreasure,
  hintLotFast,
  hintExpedition,
  hintOnlineReward,
  hintSoulShop,
  // The revenue hub
  hintOncePay,
  hintTotalPay,
  hintTotalSpend,
  hintGrowPlan,
  hintTurntable,
  hintPayRank,
  hintConsumeRank,
  hintWelfareCard,
  hintWishPool,
  hintBeta,
  hintCorpsScoreReward,
  hintStarLvReward,
  hintUnionLvReward,
  hintPayRebate,
  // The welfare hub
  hintGroupSkill,
  hintCumulativeNum,
  hintOpen,
  hintLogin,
  hintUpgradeAward,
  hintFirstKill,
  hintAppraise,
  hintDayAction,
  hintVipInherit,
  kHintCount
};

/// Knows which red dots are lit.
class UserHintModel final : public BaseModel {
 public:
  /// Raised by every write, also when the dot stays as it was.
  Event<Hint, bool> onHint;

  bool operator[](Hint hint) const { return lit[size_t(hint)]; }

  /// Lights the dot or puts it out, and then the one that sums up its group.
  void Set(Hint hint, bool isLit);

  // --- Dots that follow from the player's state

  /// Lit while the line-up has room for a general who stands idle.
  void UpdateHintCorps(const CorpsModel& corps);
  void UpdateHintUserHead();
  void UpdateHintSigin();
  void UpdateHintOnlineReward();
  void UpdateHintSoulShop();

 private:
  std::bitset<kHintCount> lit;
};

}  // namespace game
