#include "app/start/SystemSetting.h"

#include "app/sound/SoundMgr.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/TextParts.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {

using Prefs = PlayerPrefsHelper;

void Loudness::Load() {
  const TextParts kept(Prefs::GetString(key).value_or(""), '|');
  const bool isWhole = kept.IsInt(0) && kept.Count() == 2;
  open = !isWhole || kept.Int(0) == 1;
  volume = isWhole ? kept.Float(1) : 1;
  Apply();  // also what equals the first values: the channel begins at full volume
  if (!isWhole) Keep();
}

void Loudness::Keep() const { Prefs::SetString(key, Format("{0}|{1}", open ? 1 : 0, volume)); }

void Loudness::Set(bool newOpen, float newVolume) {
  if (open == newOpen && volume == newVolume) return;
  open = newOpen;
  volume = newVolume;
  Apply();
}

void Loudness::Apply() const { Service<SoundMgr>().SetAudioVolume(open ? volume : 0, type); }

SystemSetting::SystemSetting()
    : sound(SoundType::sound, Prefs::GameSound), music(SoundType::music, Prefs::GameMusic) {
  sceneEffect = Prefs::GetInt(Prefs::SceneEffect) != 0;
}

SystemSetting& SystemSetting::Get() { return Service<SystemSetting>(); }

void SystemSetting::GetSystemSet() {
  sound.Load();
  music.Load();
  if (!Prefs::HasKey(Prefs::SceneEffect)) Prefs::SetString(Prefs::SceneEffect, "1");
  SetSceneEffect(Prefs::GetInt(Prefs::SceneEffect) != 0);
}

void SystemSetting::SetSceneEffect(bool shown) {
  if (sceneEffect == shown) return;
  sceneEffect = shown;
  Prefs::SetInt(Prefs::SceneEffect, shown ? 1 : 0);
  onSceneEffectChange.Raise();
}

}  // namespace game
