#include "features/campaign/map/StageView.h"

#include "battle/model/line_ups/CorpsListModel.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/SkinListModel.h"
#include "engine/motion/Tween.h"
#include "features/campaign/model/StageRules.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr Vector3 kFaceOn{0, 0, 0}, kEdgeOn{0, 90, 0};

/// Returns null until the server has sent the line-up.
CardRecord LeaderOfCampaign() {
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  return lineUp ? GetModel<CardLibraryModel>().GetCard(lineUp->leaderCard) : nullptr;
}

}  // namespace

void StageView::Show(const StageOutline& stage, State state) {
  StopUnlock();
  GetObject().SetActive(!state.isLocked);
  if (const auto place = MapPosition(stage.posStr)) GetObject().SetPosition({*place, 0});
  const bool isBoss = stage.isBoss && !stage.isOnce, isDrum = !stage.isBoss && !stage.isOnce;
  canOpen = !state.isLocked && (!stage.isOnce || state.isUnDo);
  ShowFace(canOpen);
  SetStar(stage.isOnce ? 0 : state.star);

  boss->SetActive(isBoss);
  lockedBoss->SetActive(isBoss);
  if (isBoss) setNpcId(stage.showNpc.empty() ? 0 : stage.showNpc.back());
  bossNo->GetObject().SetActive(isDrum);
  bossNo->SetSpriteName(state.isPrompt ? "stage" : "stage-jade");
  lockedBossNo->SetActive(isDrum);
  number->SetText(index + 1);
  once->SetActive(stage.isOnce);
  lockedOnce->SetActive(stage.isOnce);
  prompt->SetActive(state.isPrompt);
  if (state.isPrompt) ShowLeader(state.leadsLeft, isBoss);
}

/// On a drum he stands, beside a boss he faces him.
void StageView::ShowLeader(bool leadsLeft, bool atBoss) {
  constexpr float kFacingRight = 180, kFacingLeft = -90, kScale = 0.56f;
  if (!leader) leader = LogicCommon::CreateGPreview(false, false);
  leader->GetObject().PutUnder(atBoss ? *besideBoss : *onDrum);
  leader->SetScale(kScale);
  leader->SetRotationY(leadsLeft ? kFacingLeft : kFacingRight);
  besideBoss->SetPosition({std::abs(besideBoss->Position().x) * (leadsLeft ? 1 : -1),
                           besideBoss->Position().y, besideBoss->Position().z});
  const CardRecord card = LeaderOfCampaign();
  if (!card) return leader->SetGeneralByGId(0);
  const GeneralInfo& general = *card->generalInfo;
  leader->SetGeneral(&general, true,
                     GetModel<SkinListModel>().GetSkinModelByGid(general.id).crtSkin);
}

void StageView::SetStar(int star) {
  starPlate->SetActive(star > 0);
  for (int i = 0; i < stars.Count(); ++i) stars[i]->SetActive(i < star);
}

void StageView::setNpcId(int id) {
  const NpcInfo* npc = id ? NpcInfoList::GetNpcInfo(id) : nullptr;
  const GeneralInfo* general = npc ? GeneralInfoList::GetGeneralInfoById(npc->g_id) : nullptr;
  for (Sprite* face : {&*head, &*lockedHead}) {
    face->GetObject().SetActive(general != nullptr);
    if (general) face->SetSpriteName(Format("{0}", general->pic));
  }
}

void StageView::ShowFace(bool isOpen) {
  unLock->SetEuler(isOpen ? kFaceOn : kEdgeOn);
  lock->SetEuler(isOpen ? kEdgeOn : kFaceOn);
}

void StageView::StartUnlock() {
  constexpr float kHalfTurn = 0.5f;  // seconds
  isLocking = true;
  ShowFace(false);
  Tween::Turn(*lock, kEdgeOn, {.seconds = kHalfTurn});
  Tween::Turn(*unLock, kFaceOn, {.seconds = kHalfTurn, .delay = kHalfTurn, .finished = [this] {
                                   isLocking = false;
                                 }});
}

void StageView::StopUnlock() {
  isLocking = false;
  for (const Object* face : {&*lock, &*unLock}) {
    if (const Ref<Tween> turn = Tween::Find(*face, TweenKind::Rotation)) turn->SetEnabled(false);
  }
}

}  // namespace game
