/*
 * Runs the board of first clears: the server tells who cleared each stage first and which rewards
 * the player has taken, and each row shows one of three states from that. TakeBoard replaces both
 * sets of data, TakeClaim adds a single stage, and both call ShowRows, which also sets the hint
 * flag. A tap on a row's button sends a claim or leads to the campaign.
 */
#include "features/campaign/boxes/PanelFirstKill.h"

#include "app/log/Debugger.h"
#include "features/campaign/model/PveModel.h"
#include "features/shared/events/ClaimButton.h"
#include "net/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kAskGoThoughLocked{2067};

// Shared by both handlers; the number tells which message came back empty.
void LogNoFirstKillReply(int reply) {
  Debugger::LogError(Format("SceneFirstKill.OnReceiveData,空回包！ resId={0}", reply));
}

}  // namespace

void ItemFirstKill::SetItemData(const FirstKillRewardInfo& info, bool isUse,
                                const std::string* firstClearer) {
  if (const StageInfo* stage = StageInfoList::GetStageInfo(info.s_id)) {
    name->SetText(stage->name);
    level->SetText(stage->needLv);
  }
  head->SetSpriteName(info.pic);
  player->SetActive(firstClearer != nullptr);
  noplayer->SetActive(!firstClearer);
  if (firstClearer) playerName->SetText(*firstClearer);
  firstItems.Show(info.user_reward);
  alluserItems.Show(info.all_reward);

  // Together with isUse these exclude each other: a claimed reward shows the stamp, a cleared
  // stage the claim button, an uncleared one the go button.
  const bool isWaiting = !isUse && firstClearer, isOpen = !isUse && !firstClearer;
  used->SetActive(isUse);
  btn->SetActive(isWaiting);
  btnGo->SetActive(isOpen);
  ground->SetSpriteName(isOpen ? "bg_12_4" : "bg_5");
  headGround->SetSpriteName(isOpen ? "label_stage_4_d" : "label_stage_4_n");
}

void PanelFirstKill::OnInitDone() {
  server.OnAny(Msg::ResGetFirstStage, [this](auto* reply) {
    reply ? TakeBoard(*reply) : LogNoFirstKillReply(Msg::ResGetFirstStage);
  });
  server.OnAny(Msg::ResUseFirstStage, [this](auto* reply, const Answer& answer) {
    if (!reply) return LogNoFirstKillReply(Msg::ResUseFirstStage);
    // The stage's id is taken from the request that this reply answers.
    TakeClaim(answer.Asked<Reqonlyidint_Pb>().id(), *reply);
  });
}

void PanelFirstKill::TakeBoard(const Resgetfirststage_Pb& reply) {
  crossList.clear();
  for (const Allfirststage& first : reply.allfirststage())
    crossList.emplace(first.s_id(), first.name());
  const std::vector<int> claimed = ParseInts(reply.use_stage());
  useArr = {claimed.begin(), claimed.end()};
  ShowRows();
}

/// Brings the first reward that waits into sight. The dot stays lit until none is left.
void PanelFirstKill::ShowRows() {
  const auto rows = FirstKillRewardList::GetListInfoByType(GetModel<UserModel>().country);
  const auto stateOf = [this](const FirstKillRewardInfo& info) {
    return ClaimStateOf(crossList.contains(info.s_id), useArr.contains(info.s_id));
  };
  const bool hasClaim = std::ranges::count(rows, ClaimState::Claimable, stateOf) > 0;
  GetModel<UserHintModel>().Set(hintFirstKill, hasClaim);
  // exchange runs on each call, so the first one always builds the list. Later a refresh is enough
  // if nothing waits; otherwise Show runs again to move to the next claimable row.
  if (std::exchange(hasRows, true) && !hasClaim) return wrap.Refresh();
  wrap.Show(
      rows,
      [this](ItemFirstKill& row, const FirstKillRewardInfo& info) { InitItemData(row, info); },
      FirstClaimable(rows, stateOf));
}

void PanelFirstKill::TakeClaim(int stageId, const Resdodecompose_Pb& reply) {
  // Inserted before ShowRows, so that the hint and the row already count this stage as claimed.
  useArr.insert(stageId);
  ShowRows();
  const Items items = ToItems(reply.getitems_pb().iteminfo());
  Debugger::Log(Format("UseFirstStage res getitems len = {0}", items.size()));
  ShowRewards(items);
}

void PanelFirstKill::InitItemData(ItemFirstKill& row, const FirstKillRewardInfo& info) {
  const int id = info.s_id;
  const auto first = crossList.find(id);
  // The pointer leads into crossList, and is null for a stage without a first clearer.
  row.SetItemData(info, useArr.contains(id), first == crossList.end() ? nullptr : &first->second);
  row.OnTap(row.btn, [=, this] { server.Send(Msg::ReqUseFirstStage, OnlyId(id)); });
  row.OnTap(row.btnGo, [=, this] { GoToCampaign(id); });
}

void PanelFirstKill::GoToCampaign(int stageId) {
  const auto go = [] { SwitchTo(SceneType::ScenePveMain); };
  // A locked stage does not bar the way; the player is only asked first.
  GetModel<PveModel>().CheckStageUnlocked(stageId) ? go() : Confirm(Text(kAskGoThoughLocked), go);
}

}  // namespace game
