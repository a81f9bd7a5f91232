#pragma once
#include <deque>
#include <optional>

#include "engine/motion/ClipSet.h"

namespace engine {

/// Plays named movements of the parts below its object, on game time, seen or not. What a clip does
/// not move goes back to where it was authored. When the object is hidden and shown again, the clip
/// that played (or else the one that the skin names) starts from its beginning.
class Clips : public Component {
 public:
  static void DescribeFields(Fields& fields);

  /// Adds the clips of a set; one that is there already under the same name is replaced.
  void AddSet(const std::string& path);
  void AddSet(std::shared_ptr<const ClipSet> set);

  // --- A missing clip has no length, plays nothing and is logged once

  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  float Length(std::string_view name) const;  // in seconds at speed 1
  ClipWrap Wrap(std::string_view name) const;
  void SetWrap(std::string_view name, ClipWrap value);
  float Speed(std::string_view name) const;
  void SetSpeed(std::string_view name, float value);
  void SetAllSpeeds(float value);
  /// Holds whatever plays, also clips that are started meanwhile. The speeds stay as they are.
  void SetPaused(bool value) { paused = value; }

  /// Switches to a clip; the one that plays already goes on, unless it is given a moment.
  void Play(std::string_view name, std::optional<float> from = {}) { CrossFade(name, 0, from); }
  /// The same with a soft change of pose.
  void CrossFade(std::string_view name, float seconds = 0.12f, std::optional<float> from = {});
  /// Plays a clip when the present one and those queued before it have ended.
  void Queue(std::string_view name);
  void Stop();  // the pose stays

  bool IsPlaying() const { return playing != nullptr; }
  bool IsPlaying(std::string_view name) const;
  std::string Playing() const;  // empty if no clip is playing

 protected:
  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  template <class T>
  friend class Advancing;
  /// One value of one part that some clip moves.
  struct Target {
    Ref<Object> part;
    TweenKind kind = {};
    bool isSprite = false;
    glm::vec4 rest{0}, now{0}, before{0};  // as authored, as shown, as shown when the fade began
    std::string restPicture;
  };
  /// A clip as this object plays it.
  struct State {
    std::shared_ptr<const ClipSet> set;
    const Clip* clip = nullptr;
    ClipWrap wrap = {};
    float speed = 1;
    std::vector<size_t> targets;  // of its tracks; found when it is first played
  };

  State* Find(std::string_view name) const;
  State* Require(std::string_view name) const;
  void Begin(State& state, float from, float fade);
  void Bind(State& state);
  size_t TargetOf(const ClipTrack& track);
  void Advance(float passed);
  void Show();

  std::vector<std::string> sets;
  std::string plays;  // by itself when it is shown
  std::vector<std::unique_ptr<State>> states;
  mutable std::vector<std::string> missing;  // logged already
  std::vector<Target> targets;
  std::deque<std::string> queue;
  State* playing = nullptr;
  float time = 0, fadeSeconds = 0, faded = 0;
  bool paused = false;
};

}  // namespace engine
