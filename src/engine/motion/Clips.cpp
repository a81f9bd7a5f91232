/*
 * Plays clips on the parts of an object. AddSet makes one State per clip name; Begin makes a state
 * current and binds its tracks to entries of `targets`, which all clips of the object share;
 * Advance moves the time once a frame while the component is enabled, and Show writes the pose.
 * States refer to targets by index, so entries are only ever added at the end. A fade blends from
 * the pose that stood when the clip began.
 */
#include "engine/motion/Clips.h"

#include "engine/base/Log.h"
#include "engine/motion/Advancing.h"
#include "engine/motion/TweenValue.h"

namespace engine {

void Clips::DescribeFields(Fields& fields) {
  fields.Add("sets", &Clips::sets).Add("plays", &Clips::plays);
  // A copy starts as authored, in whatever pose its source stands.
  fields.Put({"rest", [](Component&, std::string_view, const FieldPlace&) { return false; },
              [](const Component& from, Component& to, const CopyMap& map) {
                const auto& source = static_cast<const Clips&>(from);
                auto& copy = static_cast<Clips&>(to);
                for (const auto& state : source.states) {
                  // Wrap and speed come along with the state, while its parts are looked up again
                  // when the copy first plays it.
                  copy.states.push_back(std::make_unique<State>(*state));
                  copy.states.back()->targets.clear();
                }
                // The authored values must come from the source: if its arm rests at 0 but stands
                // at 40 just now, the copy would otherwise take 40 for its rest.
                copy.targets = source.targets;
                for (Target& target : copy.targets) Remap(target.part, map);
              }});
}

void Clips::Created() {
  for (const std::string& path : sets) AddSet(path);
  // Only a copy has targets at this point; it is put back from the pose it was copied in.
  for (Target& target : targets) {
    target.now = target.rest;
    if (target.part && !target.isSprite) WriteTweenValue(*target.part, target.kind, target.rest);
  }
}

void Clips::Enabled() {
  Advancing<Clips>::Add(*this);
  if (playing) {
    Begin(*playing, 0, 0);
  } else if (!plays.empty()) {
    Play(plays);
  }
}

void Clips::Disabled() { Advancing<Clips>::Remove(*this); }

void Clips::AddSet(const std::string& path) { AddSet(ClipSet::Load(path)); }

void Clips::AddSet(std::shared_ptr<const ClipSet> set) {
  if (!set) return;
  for (const Clip& clip : set->All()) {
    State* known = Find(clip.name);
    // The same clip again changes nothing, so its wrap and speed survive.
    if (known && known->clip == &clip) continue;
    State& state = known ? *known : *states.emplace_back(std::make_unique<State>());
    // The state is overwritten in place, which keeps `playing` valid. Its targets are emptied, so
    // a clip that is playing must begin again at once to be bound.
    state = {set, &clip, clip.wrap, 1, {}};
    if (playing == &state) Begin(state, 0, 0);
  }
}

// --- Asking

Clips::State* Clips::Find(std::string_view name) const {
  const auto found =
      std::ranges::find_if(states, [&](const auto& one) { return one->clip->name == name; });
  return found == states.end() ? nullptr : found->get();
}

Clips::State* Clips::Require(std::string_view name) const {
  State* found = Find(name);
  if (!found && std::ranges::find(missing, name) == missing.end()) {
    // Remembered so that asking every frame logs one line only.
    missing.emplace_back(name);
    Log::Warn(GetObject().Path() + " has no clip \"" + std::string(name) + "\"");
  }
  return found;
}

float Clips::Length(std::string_view name) const {
  const State* state = Require(name);
  return state ? state->clip->seconds : 0;
}

ClipWrap Clips::Wrap(std::string_view name) const {
  const State* state = Require(name);
  return state ? state->wrap : ClipWrap::Default;
}

void Clips::SetWrap(std::string_view name, ClipWrap value) {
  if (State* state = Require(name)) state->wrap = value;
}

float Clips::Speed(std::string_view name) const {
  const State* state = Require(name);
  return state ? state->speed : 1;
}

void Clips::SetSpeed(std::string_view name, float value) {
  if (State* state = Require(name)) state->speed = std::max(value, 0.0f);
}

void Clips::SetAllSpeeds(float value) {
  for (const auto& state : states) state->speed = value;
}

bool Clips::IsPlaying(std::string_view name) const {
  return playing && playing->clip->name == name;
}

std::string Clips::Playing() const { return playing ? playing->clip->name : ""; }

// --- Playing

void Clips::CrossFade(std::string_view name, float seconds, std::optional<float> from) {
  State* state = Require(name);
  if (!state) return;
  // Starting a clip drops the queue, even if that clip is playing already and simply goes on.
  queue.clear();
  if (playing == state && !from) return;
  Begin(*state, from.value_or(0), seconds);
}

void Clips::Queue(std::string_view name) {
  if (!Require(name)) return;
  if (!playing) return Play(name);
  queue.emplace_back(name);
}

void Clips::Stop() {
  playing = nullptr;
  queue.clear();
}

void Clips::Begin(State& state, float from, float fade) {
  playing = &state;
  time = from;
  faded = 0;
  fadeSeconds = fade;
  // Taken before the new clip writes anything, so a fade that interrupts another starts from the
  // pose in between. Bind must follow before Show, which needs the indexes.
  for (Target& target : targets) target.before = target.now;
  Bind(state);
  Show();
}

void Clips::Bind(State& state) {
  if (!state.targets.empty()) return;
  // The indexes stand in the order of the tracks; Show relies on this to get from a target back to
  // its track.
  for (const ClipTrack& track : state.clip->tracks) state.targets.push_back(TargetOf(track));
}

size_t Clips::TargetOf(const ClipTrack& track) {
  const Ref<Object> part =
      track.path.empty() ? Ref<Object>(GetObject()) : Component::Find(track.path);
  const auto found = std::ranges::find_if(targets, [&](const Target& target) {
    return target.part == part && target.kind == track.kind && target.isSprite == track.isSprite;
  });
  // Clips that move the same value share a target, so its rest is read once, before a clip has
  // changed it. A part that is not found gets an entry as well, to keep the indexes in step with
  // the tracks.
  if (found != targets.end()) return size_t(found - targets.begin());
  Target target{part, track.kind, track.isSprite, {}, {}, {}, {}};
  if (part && track.isSprite) {
    target.restPicture = ReadSpriteName(*part);
  } else if (part) {
    target.rest = ReadTweenValue(*part, track.kind);
  }
  target.now = target.before = target.rest;
  targets.push_back(std::move(target));
  return targets.size() - 1;
}

void Clips::Advance(float passed) {
  if (!playing || paused || passed <= 0) return;
  // Speed also applies to the fade: at speed 2 a fade of 0.12 takes 0.06 seconds.
  passed *= playing->speed;
  time += passed;
  faded += passed;
  const float length = playing->clip->seconds;
  if (playing->wrap == ClipWrap::Loop) {
    // Keeps what runs over the end: at length 1, time 2.3 becomes 0.3. A length of 0 stays at the
    // start. Queued clips wait as long as the loop goes on.
    if (time >= length) time = length > 0 ? std::fmod(time, length) : 0;
    return Show();
  }
  if (time < length - float(Clock::kEarly)) return Show();
  // The next clip starts with the time left over: 1.03 in a clip of length 1 starts it at 0.03.
  // Ending slightly early leaves 0, not less.
  const float left = std::max(time - length, 0.0f);
  // The last pose shown is exactly that of the end, however long the frame was.
  time = length;
  Show();
  playing = nullptr;
  if (queue.empty()) return;
  State* next = Find(queue.front());
  queue.pop_front();
  if (next) Begin(*next, left, 0.12f);
}

void Clips::Show() {
  // With 0.03 of a 0.12 fade gone, the way is 0.25, so a value goes from 10 towards 50 as far as
  // 20. Without a fade it is 1 and nothing is divided.
  const float way = fadeSeconds > faded ? faded / fadeSeconds : 1;
  const bool loops = playing->wrap == ClipWrap::Loop;
  const auto show = [&](Target& target, const glm::vec4& goal) {
    const glm::vec4 value = target.before * (1 - way) + goal * way;
    if (value == target.now || !target.part) return;
    target.now = value;
    WriteTweenValue(*target.part, target.kind, value);
  };
  for (size_t i = 0; i < targets.size(); ++i) {
    Target& target = targets[i];
    const auto mine = std::ranges::find(playing->targets, i);
    const ClipTrack* track = mine == playing->targets.end()
                                 ? nullptr
                                 : &playing->clip->tracks[size_t(mine - playing->targets.begin())];
    // Pictures cannot be blended, so they switch at once even during a fade.
    if (target.isSprite) {
      if (target.part)
        WriteSpriteName(*target.part, track ? track->PictureAt(time) : target.restPicture);
    } else {
      show(target, track ? track->At(time, playing->clip->seconds, loops) : target.rest);
    }
  }
}

}  // namespace engine
