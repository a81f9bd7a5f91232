#include "battle/field/HpStatus.h"

#include "battle/field/Battlefield2D.h"

namespace game {

void HpStatus::Created() {
  fill = Find("Life")->Get<ProgressBar>();
  trail = Find("Trail")->Get<ProgressBar>();
}

void HpStatus::SetPerson(Person* value) {
  onUnit.Clear();
  StopDisplay();
  unit = value;
  if (!unit) return;
  const std::string sprite = unit->team() == Team::Attack ? "process_3_3" : "process_3_2";
  Find("Life/Fill")->Get<Sprite>()->SetSpriteName(sprite);
  Find("Trail/Fill")->Get<Sprite>()->SetSpriteName(sprite + "_1");
  UpdateHp(false);
  onUnit.On(unit->PersonEvent.DieStart, [this] { StopDisplay(); });
  onUnit.On(unit->PersonEvent.HpChange, [this] {
    UpdateHp(true);
    StartDisplay();
  });
}

void HpStatus::UpdateHp(bool afterimage) {
  const float life = unit->personModel.hpPrt();
  fill->SetValue(life);
  if (!afterimage || trail->Value() < life) trail->SetValue(life);
}

void HpStatus::Follow() {
  constexpr float kAboveHats = 0.1f;
  GetObject().SetWorldPosition(Battlefield2D::HeadPoint(*unit, kAboveHats));
}

void HpStatus::StartDisplay() {
  BreakHide();
  Follow();
  GetObject().SetActive(true);
  if (trail->Value() <= fill->Value()) StartTimer();
}

void HpStatus::StopDisplay() {
  BreakHide();
  GetObject().SetActive(false);
}

void HpStatus::StartTimer() {
  constexpr float kShownSeconds = 1.2f, kFadeSeconds = 0.3f;
  timer = After(kShownSeconds, [this] {
    Tween::FadeTo(GetObject(), 0, {.seconds = kFadeSeconds, .finished = [this] { StopDisplay(); }});
  });
}

void HpStatus::BreakHide() {
  timer.Cancel();
  if (const Ref<Tween> fade = Tween::Find(GetObject(), TweenKind::Alpha)) fade->Destroy();
  GetObject().SetAlpha(1);
}

void HpStatus::LateFrame() {
  constexpr float kTrailStep = 0.015f;  // of the whole bar, each frame
  if (!unit) return;
  Follow();
  if (trail->Value() <= fill->Value()) return;
  trail->SetValue(std::max(trail->Value() - kTrailStep, fill->Value()));
  if (trail->Value() <= fill->Value()) StartTimer();
}

}  // namespace game
