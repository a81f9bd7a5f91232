#include "features/shared/growth/ProcessBarTween.h"

#include "engine/base/WhileAlive.h"
#include "engine/motion/Tween.h"

namespace game {

void ProcessBarTween::DescribeFields(engine::Fields& fields) {
  fields.Add("tips", &ProcessBarTween::tips);
  fields.Add("addEffect", &ProcessBarTween::addEffect);
}

void ProcessBarTween::Created() {
  bar = GetObject().Get<ProgressBar>();
  if (!bar) Log::Error("a ProcessBarTween must sit on a progress bar");
}

void ProcessBarTween::Play(float val) {
  if (!bar) bar = GetObject().Get<ProgressBar>();
  distanceValue = std::min(val, 1.f);
  isRunning = bool(bar);
}

void ProcessBarTween::PlayAdd(float addVal, float tipVal) {
  if (!bar) bar = GetObject().Get<ProgressBar>();
  if (!bar) return;
  Play(bar->Value() + addVal);
  if (distanceValue <= bar->Value()) return Finish();
  if (tipVal > 0) ShowTip(tipVal);
  if (addEffect) addEffect->SetActive(true);
}

void ProcessBarTween::Frame() {
  constexpr float kStep = 0.1f, kCloseEnough = 0.001f;
  if (!isRunning) return;
  if (distanceValue - bar->Value() <= kCloseEnough) return Finish();
  bar->SetValue(bar->Value() + kStep);
}

void ProcessBarTween::Finish() {
  isRunning = false;
  if (addEffect) addEffect->SetActive(false);
  if (const auto callback = PlayBack) callback();
}

void ProcessBarTween::ShowTip(float back) {
  if (!tips) return Log::Error("tip null");
  const float added = std::min(back, distanceValue - bar->Value());
  tips->GetObject().SetActive(true);
  tips->SetText(Format("+ {0}%", ToInt32(std::nearbyint(added * 100))));
  const auto hide = WhileAlive(this, [this] {
    tips->GetObject().SetActive(false);
    if (addEffect) addEffect->SetActive(false);
  });
  Tween::Move(tips->GetObject(), {0, 110, 0},
              {.from = Vector3{0, 20, 0}, .seconds = 1, .finished = hide});
}

}  // namespace game
