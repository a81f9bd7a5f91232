/*
 * Draws one stage marker as two faces, open and locked, of which the hidden one stands edge-on.
 * Show sets the whole marker from the outline and the state, and first ends a running turn so that
 * it can't move the faces afterwards. StartUnlock turns the marker over, and isLocking stays true
 * until the second tween ends or StopUnlock is called.
 */
#include "features/campaign/map/StageView.h"

#include "battle/model/units/NpcInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/motion/Tween.h"
#include "features/campaign/model/StageRules.h"

namespace game {
namespace {

constexpr Vector3 kFaceOn{0, 0, 0}, kEdgeOn{0, 90, 0};

}  // namespace

void StageView::Show(const StageOutline& stage, State state) {
  StopUnlock();
  GetObject().SetActive(!state.isLocked);
  if (const auto place = MapPosition(stage.posStr)) GetObject().SetPosition({*place, 0});
  const bool isBoss = stage.isBoss && !stage.isOnce, isDrum = !stage.isBoss && !stage.isOnce;
  // A once-only stage that is already fought stays on the map but shows its locked face.
  canOpen = !state.isLocked && (!stage.isOnce || state.isUnDo);
  ShowFace(canOpen);
  SetStar(stage.isOnce ? 0 : state.star);

  boss->SetActive(isBoss);
  lockedBoss->SetActive(isBoss);
  // The last id is the boss; without one, 0 hides both heads.
  if (isBoss) setNpcId(stage.showNpc.empty() ? 0 : stage.showNpc.back());
  bossNo->GetObject().SetActive(isDrum);
  bossNo->SetSpriteName(state.isPrompt ? "stage" : "stage-jade");
  lockedBossNo->SetActive(isDrum);
  number->SetText(index + 1);
  once->SetActive(stage.isOnce);
  lockedOnce->SetActive(stage.isOnce);
  prompt->SetActive(state.isPrompt);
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
  // The open face waits until the locked one is edge-on, so the whole turn takes 1 second.
  Tween::Turn(*unLock, kFaceOn, {.seconds = kHalfTurn, .delay = kHalfTurn, .finished = [this] {
                                   isLocking = false;
                                 }});
}

void StageView::StopUnlock() {
  isLocking = false;
  for (const Object* face : {&*lock, &*unLock}) {
    // A stopped turn leaves the faces at the angle they had reached; Show sets them straight with
    // ShowFace.
    if (const Ref<Tween> turn = Tween::Find(*face, TweenKind::Rotation)) turn->SetEnabled(false);
  }
}

}  // namespace game
