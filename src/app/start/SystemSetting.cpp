#include "app/start/SystemSetting.h"

#include "app/sound/SoundMgr.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/Fields.h"
#include "engine/objects/Engine.h"

namespace game {

using Prefs = PlayerPrefsHelper;

SystemSetting::SystemSetting() : sound{Prefs::GameSound}, music{Prefs::GameMusic} {
  sceneEffect = Prefs::GetInt(Prefs::SceneEffect) != 0;
}

SystemSetting& SystemSetting::Get() { return Service<SystemSetting>(); }

void SystemSetting::GetSystemSet() {
  Read(sound);
  Read(music);
  if (!Prefs::HasKey(Prefs::SceneEffect)) Prefs::SetString(Prefs::SceneEffect, "1");
  SetSceneEffect(Prefs::GetInt(Prefs::SceneEffect) != 0);
}

void SystemSetting::Read(Channel& channel) {
  const Fields kept(Prefs::GetString(channel.key).value_or(""), '|');
  const bool isWhole = kept.IsInt(0) && kept.Count() == 2;
  if (!isWhole) Prefs::SetString(channel.key, "1|1");
  Set(channel, isWhole ? kept.Int(0) == 1 : true, isWhole ? kept.Float(1) : 1);
}

void SystemSetting::Set(Channel& channel, bool open, float volume) {
  if (channel.open == open && channel.volume == volume) return;
  channel.open = open;
  channel.volume = volume;
  const SoundType type = &channel == &music ? SoundType::music : SoundType::sound;
  Service<SoundMgr>().SetAudioVolume(open ? volume : 0, type);
}

void SystemSetting::SetSceneEffect(bool shown) {
  if (sceneEffect == shown) return;
  sceneEffect = shown;
  Prefs::SetInt(Prefs::SceneEffect, shown ? 1 : 0);
  onSceneEffectChange.Raise();
}

}  // namespace game
