/*
 * Shows the carnival's levels with a normal and an advanced reward each, the latter open once
 * enough gold is reached. `TakeState` unpacks the server's state into `mlv`, `isHighRewrad` and
 * `lvStatusDic`, and `StateOf` derives each row's claim state from these three. A single claim is
 * noted locally, while claiming all loads the state again.
 */
#include "features/activities/events/SceneCarnivalReward.h"

#include "features/activities/LogicActivity.h"
#include "features/shared/events/UnclaimedMail.h"
#include "net/Requests.h"
#include "net/messages/Shops.pb.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kCarnivalHint{4461};
constexpr TextId kCarnivalTitle{4468};

constexpr int kGoldToUnlockField = 1;  // of the event's value
// Sent in place of a level to claim everything at once.
constexpr int kAllLevels = 0;

}  // namespace

void SceneCarnivalReward::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kCarnivalTitle));
  OnButton("BtnGo", [this] { Open(PanelName::PanelHelpDescription, activity.Content()); });
  OnButton("BtnAllGet", [this] { Claim(kAllLevels); });
  OnButton("BtnToShop", [] { SwitchTo(SceneType::SceneCarnivalShop); });
  server.On(Msg::Resgetcarnival, [this](const auto& state) { TakeState(state); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] {
    const auto stateOf = [this](const CarnivalInfo& level) { return StateOf(level); };
    const auto all = CarnivalInfoList::GetCarnivalInfoList();
    // Counted with the old state and told with the old end, so this must come before `activity` is
    // replaced.
    if (std::ranges::count(all, ClaimState::Claimable, stateOf) > 0)
      TellOfUnclaimed(activity.End());
    activity = ActivityView(ActivityId::CarnivalReward);
    // Fills the texts and the clock from the new activity and requests its state.
    OnSetArgs({});
  });
}

void SceneCarnivalReward::OnSetArgs(const Args&) {
  description->SetText(Text(kCarnivalHint));
  payDes->SetText(activity.Value().Text(kGoldToUnlockField));
  timeLeft.Until(activity.End(), kPlainTimeLeft);
  server.Send(Msg::Reqgetcarnival);
}

void SceneCarnivalReward::TakeState(const Resgetcarnival_Pb& state) {
  lvStatusDic.clear();
  for (const TextParts& level : TextParts::Entries(state.use_info(), '|', ':', 3)) {
    // An entry of 3, 1, 0 says that level 3 has its normal reward claimed and its advanced one
    // not.
    lvStatusDic[level.Int(0)] = {level.Int(1) != 0, level.Int(2) != 0};
  }
  mlv = state.lv();
  isHighRewrad = activity && state.gold() >= activity.Value().Int(kGoldToUnlockField);
  // No row after the current level means the top is reached: the text reads MAX and the bar is
  // full.
  const auto next = CarnivalInfoList::GetCarnivalInfoBylv(mlv + 1);
  progressText->SetText(next ? Format("{0}/{1}", state.exp(), next->need_exp) : "MAX");
  // 30 of 120 gives 0.25. A need of 0 gives an empty bar instead of a division by zero.
  progress->SetValue(!next                ? 1
                     : next->need_exp > 0 ? float(state.exp()) / float(next->need_exp)
                                          : 0);
  curLvText->SetText(Format("Lv.{0}", mlv));
  payValue->SetText(state.gold());
  const auto all = CarnivalInfoList::GetCarnivalInfoList();
  levels.Show(
      all, [this](ItemCarnivalReward& row, const CarnivalInfo& level) { FillLevel(row, level); },
      FirstClaimable(all, [this](const CarnivalInfo& level) { return StateOf(level); }));
}

SceneCarnivalReward::Claimed SceneCarnivalReward::ClaimedOf(int level) const {
  // Levels not yet reached or not listed count as unclaimed in both parts.
  return level <= mlv && lvStatusDic.contains(level) ? lvStatusDic.at(level) : Claimed();
}

ClaimState SceneCarnivalReward::StateOf(const CarnivalInfo& level) const {
  const Claimed claimed = ClaimedOf(level.lv);
  // A level with only its normal reward claimed is neither claimable nor finished while the
  // advanced part is locked. Once that is unlocked, the level becomes claimable again.
  const bool hasMore = !claimed.normal || (isHighRewrad && !claimed.advanced);
  return ClaimStateOf(level.lv <= mlv && hasMore, isHighRewrad && !hasMore);
}

void SceneCarnivalReward::FillLevel(ItemCarnivalReward& row, const CarnivalInfo& level) {
  row.Show(Format("Lv.{0}", level.lv), level.reward, StateOf(level),
           [this, lv = level.lv] { Claim(lv); });
  row.advanced.Show(level.advance_reward);
  row.lock->SetActive(!isHighRewrad);
  row.normalMark->SetActive(ClaimedOf(level.lv).normal);
  row.advancedMark->SetActive(isHighRewrad && ClaimedOf(level.lv).advanced);
}

void SceneCarnivalReward::Claim(int level) {
  server.Ask(Msg::Reqdocarnival, OnlyId(level), [this, level](const Resdodecompose_Pb& reply) {
    if (level == kAllLevels) {
      // The handler does not work out which levels were covered, so it asks for the state.
      server.Send(Msg::Reqgetcarnival);
    } else {
      // The advanced part is noted only if it was unlocked, so that it can still be claimed later.
      lvStatusDic[level] = {true, isHighRewrad};
      levels.Refresh();
    }
    const Items items = ToItems(reply.getitems_pb().iteminfo());
    if (!items.empty()) ShowRewards(items);
  });
}

}  // namespace game
