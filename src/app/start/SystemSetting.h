#pragma once
#include "engine/base/Event.h"

namespace game {

using namespace engine;

/// The player's own settings: sound, music and how much decoration the scenes show.
class SystemSetting {
 public:
  SystemSetting();
  static SystemSetting& Get();

  /// Reads what was kept; the first time it keeps the defaults.
  void GetSystemSet();

  bool SceneEffect() const { return sceneEffect; }
  void SetSceneEffect(bool shown);
  Event<> onSceneEffectChange;

  bool SoundOpen() const { return sound.open; }
  float SoundVolume() const { return sound.volume; }
  void SetSoundOpen(bool open) { Set(sound, open, sound.volume); }
  void SetSoundVolume(float volume) { Set(sound, sound.open, volume); }

  bool MusicOpen() const { return music.open; }
  float MusicVolume() const { return music.volume; }
  void SetMusicOpen(bool open) { Set(music, open, music.volume); }
  void SetMusicVolume(float volume) { Set(music, music.open, volume); }

  /// The server keeps this switch; here is what it last said.
  bool fightOpen = false;

 private:
  struct Channel {
    const char* key;
    bool open = false;
    float volume = 0;
  };
  void Set(Channel& channel, bool open, float volume);
  void Read(Channel& channel);

  Channel sound, music;
  bool sceneEffect = true;
};

}  // namespace game
