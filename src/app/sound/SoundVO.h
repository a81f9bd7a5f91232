#pragma once
#include <string>

#include "engine/objects/Component.h"
#include "engine/sound/Voice.h"

namespace game {

using namespace engine;

enum class SoundType { music = 1, sound = 2 };

/// How a clip is played.
struct Playing {
  SoundType type = SoundType::sound;
  std::string name;
  int loops = 1;            // -1 = forever
  double loopInterval = 0;  // seconds between two plays
  double fade = -1;         // seconds until it is at full volume; -1 = at once
  float volume = 1;         // its own factor beside the channel's volume
  double from = 0;          // where music begins, in seconds
};

/// One playing clip. It takes itself away when it has been played often enough.
class SoundVO final : public Component {
 public:
  /// Returns false if there is no such clip.
  bool Begin(const Playing& how, float channelVolume);

  const std::string& Name() const { return how.name; }
  SoundType Type() const { return how.type; }
  float Volume() const { return how.volume; }  // without its channel's
  void SetChannelVolume(float volume);
  bool HasPlaying() const { return voice && voice->IsPlaying(); }
  void Stop();

  std::string Describe() const override { return "the sound " + how.name; }

 protected:
  void Destroyed() override;

 private:
  float RealVolume() const { return channel * how.volume; }
  Routine FadeIn(int percent);
  Routine CountPlays();

  Playing how;
  float channel = 1;
  Ref<Voice> voice;
};

}  // namespace game
