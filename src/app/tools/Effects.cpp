/*
 * Holds small components that tie effects to widgets, settings and the life of their particles,
 * and registers the components of this folder by name so that they can be made from data.
 */
#include "app/tools/Effects.h"

#include "app/sound/UISound.h"
#include "app/start/SystemSetting.h"
#include "app/tools/DrawOrder.h"
#include "app/tools/InputT.h"
#include "engine/draw/Drawable3D.h"
#include "engine/motion/Particles.h"

namespace game {

void UIParticle::DescribeFields(engine::Fields& fields) {
  fields.Add("widget", &UIParticle::GetWidget, &UIParticle::SetWidget);
}

void UIParticle::SetWidget(Ref<Widget> value) {
  widget = value;
  // While disabled it only remembers the widget; Enabled calls this again with it.
  if (!IsEnabledAndActive()) return;
  for (const auto& drawn : GetObject().Below<Drawable3D>(Sweep::All)) drawn->Follow(widget);
}

void EffectCover::DescribeFields(engine::Fields& fields) {
  fields.Add("particle", &EffectCover::particle);
}

void EffectCover::FirstFrame() {
  for (const Ref<Object>& one : particle) {
    if (one) one->SetActive(SystemSetting::Get().SceneEffect());
  }
}

void AutoDestructParticleSystem::FirstFrame() {
  particles = GetObject().Below<Particles>();
  // Without particles only this component goes and the object stays. LateFrame would take an empty
  // list for a finished effect and destroy the object.
  if (particles.empty()) Destroy();
}

void AutoDestructParticleSystem::LateFrame() {
  // Particles that were destroyed elsewhere count as gone.
  const auto isAlive = [](const auto& one) { return one && one->IsAlive(); };
  if (std::ranges::none_of(particles, isAlive)) GetObject().Destroy();
}

void ResizeParticles(Object& object) {
  for (const auto& one : object.Below<Particles>()) {
    // Only the x scale counts: a start size of 2 at scale 0.5 becomes 1, and 0.5 after a second
    // call.
    one->SetStartSize(one->StartSize() * object.WorldScale().x);
    one->Restart();
  }
}

void AddAppTypes(ComponentTypes& types) {
  types.Add<UISound>("UISound");
  types.Add<UIParticle>("UIParticle");
  types.Add<EffectCover>("EffectCover");
  types.Add<AutoDestructParticleSystem>("AutoDestructParticleSystem");
  types.Add<UIRendererSorting>("UIRendererSorting");
  types.Add<FixTrailRenderer>("FixTrailRenderer");
  types.Add<ParticleSystemRenderQueue>("ParticleSystemRenderQueue");
  types.Add<CombineMeshes>("CombineMeshes");
  types.Add<InputT>("InputT");
}

}  // namespace game
