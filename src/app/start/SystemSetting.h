#pragma once
#include "app/sound/SoundVO.h"
#include "engine/base/Event.h"

namespace game {

using namespace engine;

/// How loud the music or the sounds are: a switch and a volume. What is playing follows at once.
class Loudness {
 public:
  Loudness(SoundType type, const char* key) : type(type), key(key) {}

  bool IsOpen() const { return open; }
  float Volume() const { return volume; }  // from 0 to 1; kept while it is switched off
  void SetOpen(bool value) { Set(value, volume); }
  void SetVolume(float value) { Set(open, value); }

  /// Reads what the device keeps; a missing or broken value gives way to the default.
  void Load();
  void Keep() const;

 private:
  void Set(bool newOpen, float newVolume);
  void Apply() const;

  const SoundType type;
  const char* const key;
  bool open = false;
  float volume = 0;
};

/// The player's own settings: sound, music and how much decoration the scenes show.
class SystemSetting {
 public:
  SystemSetting();
  static SystemSetting& Get();

  /// Reads what was kept; the first time it keeps the defaults.
  void GetSystemSet();

  Loudness sound, music;

  bool SceneEffect() const { return sceneEffect; }
  void SetSceneEffect(bool shown);
  Event<> onSceneEffectChange;

  /// The server keeps this switch; here is what it last said.
  bool fightOpen = false;

 private:
  bool sceneEffect = true;
};

}  // namespace game
