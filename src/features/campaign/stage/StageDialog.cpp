/*
 * Holds what the stage dialogs share: the foes' cards, the ticket count and the path of a sweep. A
 * button leads to StartRaids, which checks record, stars, attempts, stamina and tickets and then
 * sends the request. The answer goes to TakeRaids, which opens the results and tells the subclass
 * through OnSwept. The flag isSweeping links the two halves.
 */
#include "features/campaign/stage/StageDialog.h"

#include "features/campaign/stage/PanelRaidsClearing.h"
#include "net/messages/Campaign.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kWinItBeforeSweeps{2106}, kNoAttemptLeft{4165};

int SweepTickets() {
  return GetModel<PropWarehouseModel>().GetPropNumByItemIds(ItemType::Prop, kSweepTicket);
}

void OfferProp(int prop, int count) {
  Open(PanelName::PanelShortcutShop, prop, ItemType::Prop, count);
}

}  // namespace

int StarsOf(const BattleEnd& end) {
  return end.reqendwar_Pb ? ToInt(end.reqendwar_Pb->endwar_pb().star()) : 0;
}

void StageDialog::OnInitSkinDone() {
  OnButton("BtnRaidsOne", [this] { StartRaids(false); });
  OnButton("BtnRaidsTen", [this] { StartRaids(true); });
  server.OnAny(ReplyTo(sweepRequest), [this](const Rescommonraid_Pb* reply) {
    // A dialog that is kept hidden hears the sweeps of others, too.
    if (std::exchange(isSweeping, false) && reply) TakeRaids(*reply);
  });
  const auto setNumsLabel = [this] { mRaidsNumsLabel->SetText(SweepTickets()); };
  On(GetModel<PropWarehouseModel>().UpdateFinish, setNumsLabel);
  setNumsLabel();
}

void StageDialog::UpdateGeneral(std::optional<int> lvDistance) {
  constexpr int kOutOfSight = 3;  // levels above the player
  enemys.Show(stageInfo->showNpc, [&](CommonCard& card) {
    if (!lvDistance) return;
    // At 3 levels above the player the number can still be read; from 4 on it is hidden. The
    // colour is set in both cases.
    if (*lvDistance > kOutOfSight) card.SetLvText("??");
    card.SetLvColor(FoeLevelColor(*lvDistance));
  });
}

bool StageDialog::HasStamina() const {
  if (GetModel<UserModel>().action >= stageInfo->needAction) return true;
  OfferProp(kStaminaProp, 1);
  return false;
}

void StageDialog::StartRaids(bool isTen) {
  if (!stageInfo || isSweeping) return;
  const std::optional<StageRecord> record = Record();
  // Until the record is known there is nothing to check against, so the tap does nothing.
  if (!record) return;
  if (record->num < 1) return Warn(kWinItBeforeSweeps);
  // A limit of 5 with 3 used leaves 2. A stage without a limit gets INT_MAX, so attempts never
  // hold the plan back.
  const int most = stageInfo->maxNum, left = most > 0 ? most - record->war_num : INT_MAX;
  if (left < 1) return Warn(kNoAttemptLeft);
  const SweepPlan plan =
      PlanSweep(isTen, GetModel<UserModel>().action, stageInfo->needAction, SweepTickets(), left);
  if (plan.step == SweepPlan::OfferStamina) return OfferProp(kStaminaProp, plan.count);
  if (plan.step == SweepPlan::OfferTickets) return OfferProp(kSweepTicket, plan.count);
  // Set before the request goes out, so a second tap cannot send another while the answer is
  // pending.
  isSweeping = true;
  server.Send(sweepRequest, WithId<Reqcommonraid_Pb>(stageInfo->id, plan.count));
}

void StageDialog::TakeRaids(const Rescommonraid_Pb& reply) {
  Open<PanelRaidsClearing>(SweepsOf(reply));
  // Counts the sweeps that the reply holds, not those that were asked for.
  OnSwept(reply.raidlist_size());
}

}  // namespace game
