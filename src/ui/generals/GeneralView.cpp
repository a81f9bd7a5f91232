/*
 * Keeps one figure alive on a screen, from its creation to its clips, sounds and touches. The
 * SetGeneral variants all end in one overload, which rebuilds the figure only on a change and
 * passes it to the subclass for placing and sizing. Taps and skills lead to PlayQueueAction, which
 * plays clips in order, returns to idle and adds the sounds. Most calls do nothing while the place
 * is empty.
 */
#include "ui/generals/GeneralView.h"

#include "app/sound/SoundMgr.h"
#include "battle/model/units/GModelInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/motion/Clips.h"
#include "engine/objects/Engine.h"
#include "ui/generals/GeneralFigure.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

constexpr const char* kIdle = "idle";

// The list must not be empty, as the upper bound would be -1; both callers check this first.
template <class T>
const T& OneOf(const std::vector<T>& all) {
  return all[size_t(Random().Int(0, int(all.size()) - 1))];
}

}  // namespace

// Subclasses prepare their own objects before calling this, because ApplyAngle is theirs.
void GeneralView::Created() {
  area = GetObject().GetOrAttach<TapBox>();
  UpdateArea();
  ApplyAngle();
}

// --- Who is shown

void GeneralView::SetGeneral(const GModelInfo* newModel, bool newShadow, int newSkin) {
  if (model == newModel && shadow == newShadow && skin == newSkin) return;
  model = newModel;
  shadow = newShadow;
  skin = newSkin;
  UpdateGeneral();
}

void GeneralView::SetGeneral(const GeneralInfo* general, bool newShadow, int newSkin) {
  SetGeneral(general ? GModelInfoList::GetGModelInfo(general->model) : nullptr, newShadow, newSkin);
}

void GeneralView::SetGeneralByGId(int general, bool newShadow, int newSkin) {
  SetGeneral(GeneralInfoList::GetGeneralInfoById(general), newShadow, newSkin);
}

void GeneralView::SetGeneralByGModelId(int newModel, bool newShadow, int newSkin) {
  SetGeneral(GModelInfoList::GetGModelInfo(newModel), newShadow, newSkin);
}

void GeneralView::UpdateGeneral() {
  if (figure) figure->DestroyNow();
  StopShowSound();
  figure = model ? CreateGeneral(*model, skin) : nullptr;
  // Updated before the early return, so that an empty place stops taking touches.
  UpdateArea();
  if (!figure) return;
  // The figure has to hang in its final parent first: the attachments' Init puts the ground point
  // beside it and copies its scale and position.
  TakeIn(*figure);
  figure->Get<Clips>()->Play(kIdle);
  const Ref<PersonAttachments> points = figure->Get<PersonAttachments>();
  if (shadow) {
    points->Init();
    points->CreateShadow(model->radius);
  } else {
    points->Destroy();
  }
  figure->SetEuler({0, yaw, 0});
  UpdateSize();
}

// --- How he stands

void GeneralView::SetCameraAngle(float degrees) {
  // The exchange stores the new value and yields the old one, so setting the same value again
  // costs nothing.
  if (std::exchange(angle, degrees) != degrees) ApplyAngle();
}

void GeneralView::SetRotationY(float degrees) {
  if (std::exchange(yaw, degrees) != degrees && figure) figure->SetEuler({0, yaw, 0});
}

void GeneralView::SetMaxHeight(float height) {
  if (std::exchange(highest, height) != height && figure) UpdateSize();
}

void GeneralView::SetMinHeight(float height) {
  if (std::exchange(lowest, height) != height && figure) UpdateSize();
}

// --- Touches

void GeneralView::SetClickEnabled(bool value) {
  clicks = value;
  UpdateArea();
}

void GeneralView::SetRotateEnabled(bool value) {
  rotates = value;
  UpdateArea();
}

void GeneralView::UpdateArea() {
  if (area) area->SetEnabled(figure && (clicks || rotates));
}

void GeneralView::Pressed(bool down) {
  if (!clicks) return;
  // The action starts on release, and only if no drag has cleared the press in between.
  if (!down && pressed) PlayActionByRandom();
  pressed = down;
}

void GeneralView::Dragged(Vector2 way) {
  constexpr float kDegreesPerUnit = -0.5f;
  pressed = false;
  if (rotates && figure) {
    // A drag of 20 to the right turns him by -10 degrees. The stored yaw stays unchanged, so the
    // next figure starts from it and not from the dragged pose.
    figure->SetRotation(figure->Rotation() * FromEuler({0, way.x * kDegreesPerUnit, 0}));
  }
}

// --- What he does

void GeneralView::Enabled() {
  if (figure) figure->Get<Clips>()->Play(kIdle);
}

void GeneralView::Disabled() { StopShowSound(); }

void GeneralView::PlayActionByRandom() {
  if (!figure || !model->show || model->show->showActions.empty()) return;
  PlayAction(OneOf(model->show->showActions), ClipWrap::Default, true);
}

void GeneralView::PlayAction(const std::string& action, ClipWrap wrap, bool idlePlay) {
  if (!figure) return;
  Clips& clips = *figure->Get<Clips>();
  // Further taps during an action are dropped here, since idle is not playing then.
  if (idlePlay && !clips.IsPlaying(kIdle)) return;
  clips.SetWrap(action, wrap);
  PlayQueueAction({action});
}

void GeneralView::PlayQueueAction(const std::vector<std::string>& actions) {
  if (!figure || actions.empty()) return;
  Clips& clips = *figure->Get<Clips>();
  clips.Play(actions.front());
  for (size_t i = 1; i < actions.size(); ++i) clips.Queue(actions[i]);
  // A looping last clip never ends, so idle is queued only behind one that does.
  if (clips.Wrap(actions.back()) != ClipWrap::Loop) clips.Queue(kIdle);

  // Only the first action of the queue contributes its sound.
  const GModelInfo::ActionInfo* first = model->GetActionByName(actions.front());
  if (first && !first->snd.empty()) Service<SoundMgr>().PlaySound(first->snd);
  PlayShowSound();
}

void GeneralView::PlayActionBySkillId(int skill) {
  const auto* shown = figure && model->show ? model->show->GetShowSkillAction(skill) : nullptr;
  if (shown) PlayQueueAction(shown->actions);
}

void GeneralView::PlayShowSound() {
  // A voice line still running is not interrupted or doubled; its name stays stored so that
  // StopShowSound can end it.
  if (!showSnd.empty() && Service<SoundMgr>().SoundIsPlaying(showSnd)) return;
  showSnd.clear();
  if (!model->show || model->show->showSnds.empty()) return;
  showSnd = OneOf(model->show->showSnds);
  Service<SoundMgr>().PlaySound(showSnd);
}

void GeneralView::StopShowSound() {
  if (!showSnd.empty()) Service<SoundMgr>().StopSound(showSnd);
  showSnd.clear();
}

}  // namespace game
