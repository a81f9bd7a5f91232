#include "app/sound/UISound.h"

#include "app/sound/SoundMgr.h"
#include "engine/objects/Engine.h"

namespace game {

void UISound::DescribeFields(engine::Fields& fields) {
  fields.Add("soundName", &UISound::soundName)
      .Add("trigger", &UISound::trigger)
      .Add("volume", &UISound::volume);
}

void UISound::Play() { Service<SoundMgr>().PlaySound(soundName, volume); }

void UISound::PlayOn(Trigger when) {
  if (trigger != when || !IsEnabled()) return;
  const auto box = Get<TapBox>();
  if (!box || box->IsEnabled()) Play();
}

void UISound::Clicked() { PlayOn(Trigger::OnClick); }

void UISound::Pressed(bool down) {
  if (trigger == Trigger::OnPress && std::exchange(last, down) == down) return;
  PlayOn(down ? Trigger::OnPress : Trigger::OnRelease);
}

void UISound::Hovered(bool over) {
  if (trigger == Trigger::OnMouseOver && std::exchange(last, over) == over) return;
  PlayOn(over ? Trigger::OnMouseOver : Trigger::OnMouseOut);
}

void UISound::Enabled() {
  if (trigger == Trigger::OnEnable) Play();
}

void UISound::Disabled() {
  if (trigger == Trigger::OnDisable && !Engine::IsQuitting()) Play();
}

}  // namespace game
