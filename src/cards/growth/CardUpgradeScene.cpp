/*
 * Fills the parts common to both upgrades and carries the request to its answer. ShowUpgrade needs
 * mModel, so a derived scene calls it after TakeCard. Changes of coins or props recount the costs,
 * and the reply with the card's details fills the equipment row. RequestUpgrade sets isWaiting; a
 * refusal clears it, and a success leads to OnUpgraded.
 */
#include "cards/growth/CardUpgradeScene.h"

#include "cards/CardRequests.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/growth/CardNeeds.h"
#include "cards/widgets/CardModelInfo.h"
#include "net/Requests.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kEquipmentMustBeFull{3430}, kEquipmentMustReach{20001}, kLevelMustReach{3431};

}  // namespace

void CardUpgradeScene::ShowUpgrade() {
  // Set before anything else, because InitNeedItem and TakeDetails read the row through this
  // pointer.
  before = mModel->cardInfo;
  portrait->GetOrAttach<CardModelInfo>().InitData(before->id);
  FaceBefore().InitData(*before, mModel->lv, mModel->star);
  mReqLevel.Show(Text(kLevelMustReach, before->max_lv), mModel->lv, before->max_lv);
  SetTap(mReqEquip.GoButton(),
         [this] { SwitchTo(SceneType::SceneCardInfo, mModel->id, kEquipmentPage); });
  SetTap(mReqLevel.GoButton(),
         [this] { SwitchTo(SceneType::SceneComposition, mModel->id, mModel); });

  InitNeedItem();
  // What is missing can be bought without leaving the scene.
  const auto recount = [this] {
    if (!isWaiting) InitNeedItem();
  };
  On(GetModel<UserModel>().coin, recount);
  On(GetModel<PropWarehouseModel>().UpdateFinish, recount);

  server.Ask(Msg::Reqgetgeneral_Pb, DetailsRequest(mModel->id),
             [this](auto& details) { TakeDetails(details); });
  server.OnAny(Msg::Resaddgeneralqua_Pb, [this](const auto* reply, const Answer& answer) {
    // A reply counts only while this scene waits and if its request named this card.
    if (!isWaiting || answer.Asked<Reqonlyidint_Pb>().id() != mModel->id) return;
    // A missing reply ends the wait just as a refusal does, so the player can try again.
    isWaiting = reply && reply->is_ok() == 1;
    if (isWaiting) OnUpgraded();
  });
}

void CardUpgradeScene::InitNeedItem() {
  // Each recount starts from nothing; otherwise an item bought since would still be listed as
  // lacking.
  lacking.clear();
  costs.Show(UpgradeCost(*before), [this](CostCell& cell, const ItemData& need) {
    cell.GetObject().SetName(std::to_string(cell.index));
    if (!cell.Show(need, {.universalProp = before->universal_prop})) lacking.push_back(need);
  });
}

void CardUpgradeScene::TakeDetails(const Resgetgeneral_Pb& details) {
  const int needed = QualityOfReadyEquipment(details, before->quality);
  const QualityInfo* quality = QualityInfoList::GetQualityInfoById(needed);
  mReqEquip.Show(Text(needed > before->quality ? kEquipmentMustReach : kEquipmentMustBeFull,
                      Format("[00ff00]{0}[-]", quality ? quality->name : "")),
                 CountReadyEquipment(details, before->quality), kOwnPieces);
}

void CardUpgradeScene::RequestUpgrade() {
  // Sets the flag and reads its old value in one step, so a second tap sends nothing.
  if (std::exchange(isWaiting, true)) return;
  server.Send(Msg::Reqaddgeneralqua_Pb, OnlyId(mModel->id));
}

}  // namespace game
