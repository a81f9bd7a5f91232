#pragma once
#include <memory>
#include <string>

#include "engine/objects/Component.h"
#include "engine/sound/Speaker.h"

namespace engine {

/// One sound output on an object. The clock alone says how far a clip has got, so that a client
/// without sound behaves like any other.
class Voice : public Component {
 public:
  /// Takes a clip of the resources. A missing one is logged, and leaves the voice without a clip.
  void SetClip(const std::string& path);
  bool HasClip() const { return length > 0; }
  const std::string& Clip() const { return path; }
  double Length() const { return length; }  // of the clip, in seconds; 0 without one

  float Volume() const { return volume; }
  void SetVolume(float value);  // 0 to 1
  bool loop = false;            // counts from the next `Play` on

  void Play(double from = 0);  // from this second, or on from a pause
  void Pause();
  void Stop();
  bool IsPlaying() const;
  double Position() const;  // seconds from the clip's beginning; 0 if it is stopped

  static void DescribeFields(Fields& fields);

 protected:
  void Destroyed() override { Stop(); }

 private:
  enum class State { Stopped, Playing, Paused };

  std::string path, file;
  double length = 0;
  float volume = 1;
  State state = State::Stopped;
  bool looping = false;
  double since = 0, before = 0;  // when it went on, and how much had been played then
  std::shared_ptr<Speaker::Sound> sound;
};

}  // namespace engine
