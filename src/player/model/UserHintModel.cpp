/*
 * Holds which reminder marks are lit and works them out from the player's data. Each Update method
 * ends in Set, which stores the value, raises the event and then refreshes the group marks that
 * depend on it. Listeners therefore hear of the single hint before its group.
 */
#include "player/model/UserHintModel.h"

#include "app/session/Session.h"
#include "app/start/AppData.h"
#include "app/time/TimeMgr.h"
#include "battle/model/line_ups/CorpsModel.h"
#include "cards/model/CardLibraryModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

struct Group {
  Hint sum;
  std::vector<Hint> parts;
};

// A sum must not be reachable from its own parts, or Set would never end.
const std::vector<Group> kGroups = {
    {hintWar, {hintExpedition, hintBoss, hintTreasure, hintOverExplore, hintLotFast}},
    {hintRevenueReward,
     {hintOncePay, hintTotalPay, hintTotalSpend, hintGrowPlan, hintTurntable, hintWelfareCard,
      hintPayRank, hintConsumeRank, hintWishPool, hintBeta, hintCorpsScoreReward, hintStarLvReward,
      hintUnionLvReward, hintPayRebate}},
    {hintWealReward,
     {hintGroupSkill, hintCumulativeNum, hintOpen, hintLogin, hintUpgradeAward, hintFirstKill,
      hintAppraise, hintDayAction, hintVipInherit}},
};

}  // namespace

void UserHintModel::Set(Hint hint, bool isLit) {
  lit[size_t(hint)] = isLit;
  onHint.Raise(hint, isLit);
  for (const Group& group : kGroups) {
    if (std::ranges::count(group.parts, hint) == 0) continue;
    // The sum is lit while any part is: turning off hintBoss leaves hintWar lit if hintExpedition
    // still is. The new value must already be stored, since this reads it back.
    Set(group.sum, std::ranges::any_of(group.parts, [this](Hint part) { return (*this)[part]; }));
  }
}

void UserHintModel::UpdateHintCorps(const CorpsModel& corps) {
  // Only a card outside the corps counts, whose general is not there yet and which is no material.
  const auto couldJoin = [&](const CardRecord& card) {
    return !card->InPveCorps() && !corps.GetMemberByGid(card->cardInfo->g_id) &&
           !card->IsMaterial();
  };
  Set(hintCorps, corps.num() < CorpsDef::CORPS_SLEF_GENERAL_NUM &&
                     std::ranges::any_of(GetModel<CardLibraryModel>().CardList(), couldJoin));
}

/// A guest is reminded to take an account of his own.
void UserHintModel::UpdateHintUserHead() { Set(hintUserHead, AppData::Get().GuestLogined()); }

void UserHintModel::UpdateHintSigin() {
  const UserModel& user = GetModel<UserModel>();
  Set(hintSigIn, !user.sign_day || user.sign_count > 0 || user.vipSign_count > 0);
}

void UserHintModel::UpdateHintOnlineReward() {
  const int next = GetModel<UserModel>().next_online_reward_time;
  // A time of 0 means none is set, and must not pass for one long gone.
  Set(hintOnlineReward, next != 0 && next <= ServerNow().value);
}

void UserHintModel::UpdateHintSoulShop() {
  UserModel& user = GetModel<UserModel>();
  const int next = user.nextSourShop;
  // Compares hours of the day: with 18 the mark is lit from 18:00 until midnight.
  Set(hintSoulShop, next != 0 && WallTime::OnDevice(ServerNow()).hour >= next);
  if (next == 0) user.UpdateNextSourShop();
}

}  // namespace game
