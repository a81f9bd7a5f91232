#pragma once
#include "battle/motions/Timers.h"
#include "battle/unit/Person.h"

namespace game {

struct AniEvents {
  Event<> Start;
  Event<Person*> Affect;  // the moment of a hit; with the unit where it hits one by one
  Event<> End;
  Event<> Destroy;  // for whatever reason; always the last, at the end of that frame
};

/// Places, moves and times an effect, and tells when it hits and when it is over. It places its
/// object at once and starts in the next frame.
class AniBase : public Component {
 public:
  AniEvents AniEvent;

  bool returnGO = true;              // the object goes back to the pool rather than being destroyed
  bool endDestroyGameObject = true;  // the object goes at the end
  bool endDestroy = false;           // or else the motion alone

  // --- For the cast or buff that plays it

  /// The handler takes the unit that is hit, or nothing.
  template <class F>
  AniBase& WhenHit(F handler) {
    Listener().On(AniEvent.Affect, [handler = std::move(handler)](Person* unit) mutable {
      if constexpr (std::invocable<F&>) {
        handler();
      } else if (unit) {
        handler(*unit);
      }
    });
    return *this;
  }
  AniBase& WhenOver(std::function<void()> handler);
  /// Lets it run on while its holder is paused.
  AniBase& RunsOn();
  /// Removes it without an end, and its object too unless that is a unit.
  void Remove();

  Ref<Owner> holder;  // whose handlers `WhenHit` and `WhenOver` are
  bool ridesUnit = false;

  /// Raises the end once, then removes what the flags say.
  void OnEnd();
  bool ended() const { return over; }
  void DestroyGameObject();
  void DestroyComponent() { Destroy(); }

  void Pause();
  void Unpause();
  bool paused() const { return timers.IsPaused(); }

 protected:
  virtual void Place() {}
  virtual void Start() { AniEvent.Start.Raise(); }
  /// Called in each frame in which it is not paused.
  virtual void Step(float seconds) {}
  void Frame() override;

  void EndAfter(float seconds);
  void Hit(Person* unit = nullptr) const { AniEvent.Affect.Raise(unit); }
  /// Hits the candidates that a point has reached or passed on its way between two x.
  void HitCrossed(const Persons& candidates, float from, float to, bool eachOnce = false);
  /// Turns the object toward a point among its siblings, and returns that direction.
  Vector3 Aim(Vector3 point);

  float x() const { return GetObject().Position().x; }

  Timers timers{*this};

 private:
  void Created() override { Place(); }
  void FirstFrame() override { Start(); }
  void Destroyed() override;
  Owner& Listener();

  Persons affectedPersons;
  bool over = false, runsOn = false, frozen = false;
};

/// Returns true when `x` lies on the way between two points; the first of them does not count.
inline bool Crosses(float from, float to, float x) {
  return (from < x && x <= to) || (to <= x && x < from);
}

/// Returns true when something that set out at `from` for `goal` has come there or beyond.
inline bool Reached(float from, float goal, float x) {
  return from <= goal ? x >= goal : x <= goal;
}

}  // namespace game
