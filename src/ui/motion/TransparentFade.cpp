/*
 * Swaps the materials below an object to a transparent look and moves their alpha towards a goal
 * with each frame. The static Fade calls reuse the object's component or attach one, then set its
 * range through Init. Created gathers the materials and keeps their old looks; Frame paints the
 * alpha until End destroys or hides the object, or just stops. Stop and Destroyed both lead to
 * RestoreLooks.
 */
#include "ui/motion/TransparentFade.h"

#include "engine/motion/Particles.h"
#include "engine/objects/Engine.h"

namespace game {

TransparentFade& TransparentFade::Fade(Object& object, float to, float speed, bool destroy,
                                       bool hide) {
  const Ref<TransparentFade> running = object.Get<TransparentFade>();
  return Fade(object, running ? running->crtAlpha : 1, to, speed, destroy, hide);
}

TransparentFade& TransparentFade::Fade(Object& object, float from, float to, float speed,
                                       bool destroy, bool hide) {
  auto& fade = object.GetOrAttach<TransparentFade>();
  fade.Init(from, to, speed, destroy, hide);
  return fade;
}

void TransparentFade::StopFade(Object& object) {
  if (const Ref<TransparentFade> fade = object.Get<TransparentFade>()) fade->Stop();
}

void TransparentFade::Init(float start, float goal, float unitsPerSecond, bool destroy, bool hide) {
  from = std::clamp(start, 0.0f, 1.0f);
  to = std::clamp(goal, 0.0f, 1.0f);
  speed = unitsPerSecond;
  endDestroyTarget = destroy;
  endInactiveTarget = hide;
  crtAlpha = start;
}

void TransparentFade::Created() {
  for (const Ref<Painted>& model : GetObject().Below<Painted>()) {
    if (dynamic_cast<const Particles*>(model.Get())) continue;  // they die away by themselves
    for (int i = 0; i < model->MaterialCount(); ++i) {
      Material& material = model->OwnMaterial(i);
      materials.push_back({model, i, material.look});
      material.look = *Look::ByShaderName("Custom/Transparent");
    }
  }
}

void TransparentFade::Frame() {
  // With nothing to fade it ends at once, but the destroying or hiding asked for still happens.
  if (materials.empty()) return End();
  const float step = Time().FrameTime() * speed;
  // The direction comes from the two ends, so equal ends count as falling and are done in the
  // first frame. From 1 to 0 at speed 2, the alpha is 0.5 after a quarter of a second.
  const bool grows = from < to;
  crtAlpha += grows ? step : -step;
  if (grows ? crtAlpha >= to : crtAlpha <= to) return End();
  for (const Faded& faded : materials) {
    if (faded.model) faded.model->OwnMaterial(faded.material).SetNumber("_Alpha", crtAlpha);
  }
}

void TransparentFade::End() {
  if (endDestroyTarget) return GetObject().Destroy();
  if (endInactiveTarget) GetObject().SetActive(false);
  Stop();
}

/// The looks come back now, not when the frame ends: the next fade may have begun by then.
void TransparentFade::Stop() {
  RestoreLooks();
  Destroy();
}

void TransparentFade::Destroyed() { RestoreLooks(); }

void TransparentFade::RestoreLooks() {
  // The list is emptied before the loop, so a second call, from Destroyed after Stop, cannot
  // overwrite looks set since.
  for (const Faded& faded : std::exchange(materials, {})) {
    if (faded.model) faded.model->OwnMaterial(faded.material).look = faded.look;
  }
}

}  // namespace game
