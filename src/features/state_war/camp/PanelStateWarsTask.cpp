/*
 * Shows the war's errands with their progress and lets the player claim the finished ones. The
 * server's answer drives it all: showing the panel, a claim and a new day each lead to a request
 * for progress, and its answer rebuilds the whole list. No row is changed locally after a claim.
 */
#include "features/state_war/camp/PanelStateWarsTask.h"

#include "app/text/ButtonTexts.h"
#include "net/messages/StateWar.pb.h"
#include "player/LogicUser.h"

namespace game {

void PanelStateWarsTask::OnInitDone() {
  war.OnAny(WarMsg::Resgeterrandinfo, [this](const auto* progress, const Answer& answer) {
    if (!HasCome(progress, answer)) return;
    // Begins with a fresh list for each answer, so no progress from an earlier answer or an
    // earlier day is carried over.
    errands = ListWarErrands();
    AdvanceWarErrands(errands, *progress);
    list.Show(errands,
              [this](ItemStateWarsTask& row, const StateWarsTaskData& one) { Fill(row, one); });
  });
  war.OnAny(WarMsg::Resgeterrandreward, [this](const auto* reply, const Answer& answer) {
    // The reply to a claim isn't used to change the row; the new progress that is asked for here
    // does that.
    if (HasCome(reply, answer)) war.Send(WarMsg::Reqgeterrandinfo);
  });
  On(GetLogic<LogicUser>().onNewDay, [this] { war.Send(WarMsg::Reqgeterrandinfo); });
}

void PanelStateWarsTask::OnShowDone() { war.Send(WarMsg::Reqgeterrandinfo); }

void PanelStateWarsTask::OnHideDone() {
  if (backADD) backADD();
}

void PanelStateWarsTask::Fill(ItemStateWarsTask& row, const StateWarsTaskData& errand) {
  const StateWarsTaskInfo& info = errand.info;
  const bool canClaim = errand.butType == StateWarsTaskData::doReward;
  const bool isClaimed = errand.butType == StateWarsTaskData::overReward;
  row.ground->SetSpriteName(canClaim ? "row-ready" : isClaimed ? "row-done" : "row");
  row.icon->SetSpriteName(info.pic);
  row.title->SetText(info.name);
  row.content->SetText(info.desc);
  // Progress beyond the goal is cut off: 7 of 5 reads "5/5".
  row.progress->SetText(
      Format("{0}/{1}", std::min(errand.complete, info.condition_value), info.condition_value));
  row.rewards.Show(info.itemList);
  // An unfinished errand has the same words as a claimable one; only its button and ground look
  // different.
  row.buttonWords->SetText(Text(isClaimed ? kClaimed : kClaim));
  SetLook(row.button, canClaim ? "btn_1" : "btn_3",
          canClaim ? ButtonLook::Normal : ButtonLook::Disabled);
  // Keeps a copy of the id, since the errand itself is replaced when the next answer arrives.
  row.OnTap(row.button, [this, id = info.id] {
    war.Send(WarMsg::Reqgeterrandreward, WithId<PBCountry::Reqonlyidint_Pb>(id));
  });
}

}  // namespace game
