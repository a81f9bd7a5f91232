#pragma once
#include <string>

#include "engine/objects/Component.h"

namespace engine {

/// One sound output on an object. In silent mode the clock keeps its length and "is playing".
class Voice : public Component {
 public:
  void SetClip(const std::string& path);  // a missing clip gives none and one log line
  bool HasClip() const;
  const std::string& Clip() const { return path; }
  double Length() const;  // of the clip, in seconds; 0 without one

  float Volume() const { return volume; }
  void SetVolume(float value);  // 0 to 1
  bool loop = false;

  void Play();
  void Pause();
  void Stop();
  bool IsPlaying() const;

 protected:
  void Destroyed() override;

 private:
  std::string path;
  float volume = 1;
  struct State;
  std::shared_ptr<State> state;
};

}  // namespace engine
