#pragma once
#include "battle/field/Battlefield3D.h"
#include "battle/motions/FixedPoint.h"
#include "battle/motions/Tracking.h"
#include "battle/motions/TwoPoint.h"

namespace game {

/// Something that a cast or buff gives back at its end, unless it was released before.
class Holding {
 public:
  Holding() = default;
  explicit Holding(std::function<void()> undo)
      : undo(std::make_shared<std::function<void()>>(std::move(undo))) {}

  void Release() {
    if (IsHeld()) std::exchange(*undo, nullptr)();
  }
  bool IsHeld() const { return undo && *undo; }

 private:
  std::shared_ptr<std::function<void()>> undo;
};

/// The base of every cast and buff. It owns the timers, subscriptions, motions, effects and
/// conditions that they start, stops them while their unit is paused, and releases them once. After
/// the end no handler or timer runs, and nothing new can be started.
class Scope : public Owner {
 public:
  explicit Scope(Battlefield3D& bf3D) : bf3D(bf3D) {}
  Scope(const Scope&) = delete;

  Battlefield3D& bf3D;

  virtual void Pause();
  virtual void Unpause();
  bool paused() const { return timers.IsPaused(); }

  /// Like `On`, for the next raise only. Subscribed k times, it runs k times then.
  template <class... Args, class F>
  void Once(Event<Args...>& event, F handler) {
    const auto subscription = std::make_shared<Subscription>();
    *subscription = On(event, [subscription, handler = std::move(handler)](Args... values) mutable {
      subscription->End();
      handler(values...);
    });
  }

  // --- Time. A wait of 0 lasts a frame; timers that are due together tick in the order of their
  // start.

  Wait After(float seconds, std::function<void()> run);
  /// With 0 seconds it runs inside this call.
  Wait NowOrAfter(float seconds, std::function<void()> run);
  Wait Every(float interval, std::function<void()> run);
  /// Calls `step` each frame with the seconds that it took.
  Wait EachFrame(std::function<void(float seconds)> step);
  /// Ticks `count` times, first after one interval, and calls `done` right after the last tick;
  /// with a count of 0 or less, at once. Ticks are numbered from 0.
  Wait Repeat(int count, float interval, std::function<void(int)> tick,
              std::function<void()> done = {});
  /// The same, but the first tick comes inside this call, and whatever the count is.
  Wait Series(int count, float interval, std::function<void(int)> tick,
              std::function<void()> done = {});

  // --- What is given back at the end, the last first

  Holding AtEnd(std::function<void()> undo);
  /// Raises the counters in this order, and lowers them once, on a dead unit too.
  Holding HoldOn(Person& unit, std::vector<Condition> conditions);
  /// Takes over an effect that is on loan.
  Holding Keep(Ref<Object> effect);
  /// Hangs an effect on a unit until its length is over, at the latest until the end.
  Holding KeepOn(Person& unit, const EffectInfo& effect) { return Keep(ShowOn(unit, effect)); }

  // --- Effects that run out by themselves. An empty path shows nothing.

  static Ref<Object> ShowOn(Person& unit, const EffectInfo& effect);
  /// It stays where the unit stood.
  static Ref<Object> ShowAt(Person& unit, const EffectInfo& effect, bool inFront = true);

  // --- Motions: `PlayOn<AniLine>(object, {...}).WhenHit(...).WhenOver(...)`

  template <std::derived_from<AniBase> Motion>
  Motion& PlayOn(Object& effect, typename Motion::Settings settings) {
    return static_cast<Motion&>(Own(effect.Attach<Motion>(std::move(settings))));
  }
  /// Moves a unit instead of an effect. Only the motion goes at its end.
  template <std::derived_from<AniBase> Motion>
  Motion& Drive(Person& unit, typename Motion::Settings settings) {
    Motion& motion = unit.GetObject().Attach<Motion>(std::move(settings));
    motion.endDestroyGameObject = false;
    motion.endDestroy = motion.ridesUnit = true;
    return static_cast<Motion&>(Own(motion));
  }
  /// Hangs an effect on a unit for its length. It hits that unit after `affectTime`, never with 0.
  AniOnceFixedTime& PlayOnBody(Person& unit, EffectInfo effect, float affectTime = 0);
  /// Returns how many of its motions have not ended. In `WhenOver`, that one does not count.
  int MotionsUnderWay() const;
  /// Lets go of its motions, so that they outlast it and end by themselves.
  void LetMotionsRunOut();

 protected:
  /// Ends subscriptions and timers.
  void Silence() { Retire(); }
  /// Removes the motions and gives back what is held.
  void ReleaseAll();
  /// Returns an object among the units that shows nothing.
  Object& Unseen() const;

 private:
  AniBase& Own(AniBase& motion);

  Timers timers{*this};
  std::vector<Ref<AniBase>> motions;
  std::vector<Holding> holdings;
};

}  // namespace game
