/*
 * Keeps the play state of one clip by the clock and hands the audible part to the speaker.
 * `before` holds the seconds played up to `since`, and both `Position` and `IsPlaying` are worked
 * out from these two, without asking the speaker. A clip of length 0 counts as none, so `Play`
 * does nothing with it.
 */
#include "engine/sound/Voice.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/sound/Clip.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

namespace engine {

void Voice::DescribeFields(Fields& fields) {
  fields.Add("clip", &Voice::Clip, &Voice::SetClip)
      .Add("volume", &Voice::Volume, &Voice::SetVolume)
      .Add("loop", &Voice::loop);
}

void Voice::SetClip(const std::string& wanted) {
  Stop();
  path = wanted;
  length = 0;
  if (path.empty()) return;
  file = Resources::FindFile(path, {".ogg"});
  length = file.empty() ? 0 : OggLength(Files::Read(file).value_or(""));
  if (length == 0) Log::Warn("there is no sound " + path);
}

void Voice::SetVolume(float value) {
  // `std::clamp` would let NaN through, so it is tested first.
  volume = std::isnan(value) ? 0 : std::clamp(value, 0.0f, 1.0f);
  if (sound) Service<Speaker>().SetVolume(*sound, volume);
}

void Voice::Play(double from) {
  if (!HasClip()) return;
  Speaker& speaker = Service<Speaker>();
  if (state == State::Paused) {
    speaker.SetPaused(*sound, false);
  } else {
    Stop();
    looping = loop;
    before = from;
    sound = speaker.Play(file, looping, volume, from);
  }
  state = State::Playing;
  since = Time().RealTime();
}

void Voice::Pause() {
  if (!IsPlaying()) return;
  // Started at 2 and paused 3 seconds later, this gives 5, where `Play` goes on.
  before += Time().RealTime() - since;
  state = State::Paused;
  Service<Speaker>().SetPaused(*sound, true);
}

void Voice::Stop() {
  // What has ended by the clock may still ring out.
  if (state == State::Paused || IsPlaying()) Service<Speaker>().Stop(*sound);
  sound.reset();
  state = State::Stopped;
  before = 0;
}

double Voice::Position() const {
  if (!HasClip()) return 0;
  // In a loop of 10 seconds, 23 seconds played give position 3.
  return std::fmod(before + (IsPlaying() ? Time().RealTime() - since : 0), length);
}

bool Voice::IsPlaying() const {
  if (state != State::Playing) return false;
  return looping || before + Time().RealTime() - since < length - Clock::kEarly;
}

}  // namespace engine
