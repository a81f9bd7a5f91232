#pragma once
#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

/// Counts intervals of game time, so it runs with the speed of a battle and pauses with it. A timer
/// can be a member of whoever uses it, or be lent by `TimeMgr`.
class Timer : public Owner {
 public:
  Event<> onTimer;          // at the end of each interval
  Event<> onTimerReset;     // by `Reset` and `ResetPlay`
  Event<> onTimerComplete;  // after the last interval of a counted timer

  Timer(double interval, int repeatCount) : interval(interval), repeatCount(repeatCount) {}

  double interval = 1;  // seconds; with 0 an interval lasts a frame
  int repeatCount = 0;  // 0 = forever

  void Play(double offset);  // as if so many seconds were over
  void Play();               // goes on after `Stop`
  void Stop();
  void Reset();
  void ResetPlay();

  bool IsRunning() const { return beat.IsPending(); }
  bool IsComplete() const { return repeatCount != 0 && count == repeatCount; }
  int Count() const { return count; }  // intervals completed
  double Elapsed() const;              // seconds in all

  std::string Describe() const override { return "a timer"; }

 private:
  void EndInterval();

  Call beat;
  int count = 0;
  double begun = 0;  // game time at which the present interval began
  double spent = 0;  // seconds of the present interval, while stopped
};

}  // namespace game
