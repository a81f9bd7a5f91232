#pragma once
#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/objects/Engine.h"

namespace game {

/// A cool-down on game time. Its owner calls `Update` once a frame.
class CD {
 public:
  explicit CD(float interval) : interval(interval) {}
  virtual ~CD() = default;

  float interval;     // seconds
  float current = 0;  // seconds counted
  bool paused = false;

  virtual void Update() {
    if (!paused) current += float(engine::Time().FrameTime());
  }
  virtual void Stop() { paused = true; }
  virtual void Start() { paused = false; }
  /// Goes on from a share of the interval; 0 restarts.
  void Start(float share) {
    current = std::clamp(share, 0.f, 1.f) * interval;
    paused = false;
  }
  void Clear() { current = 0; }

  float percent() const { return interval > 0 ? current / interval : 1; }
  void SetPercent(float share) { current = interval * share; }
  bool full() const { return percent() >= 1; }
};

/// Signals in every frame in which it is full, until a listener stops or restarts it.
class CDAuto : public CD {
 public:
  using CD::CD;
  engine::Event<> onInterval;

  void Update() override {
    if (paused) return;
    CD::Update();
    if (interval <= current) Signal();
  }

 protected:
  virtual void Signal() { onInterval.Raise(); }
};

/// Ends by itself after so many seconds of running.
class CDAutoSec final : public CDAuto {
 public:
  CDAutoSec(float interval, float second) : CDAuto(interval), endCD(second) {}
  engine::Event<> onEnd;

  void Update() override {
    if (paused) return;
    CDAuto::Update();
    endCD.Update();
    if (!endCD.full()) return;
    onEnd.Raise();
    Stop();
  }

 private:
  CD endCD;
};

/// Ends by itself after so many signals.
class CDAutoTimes final : public CDAuto {
 public:
  CDAutoTimes(float interval, int times) : CDAuto(interval), times(times) {}
  engine::Event<> onEnd;
  int times, currentTimes = 0;

 private:
  void Signal() override {
    const bool isLast = ++currentTimes == times;
    if (isLast) onEnd.Raise();
    CDAuto::Signal();
    if (isLast) Stop();  // even when a listener has restarted it
  }
};

}  // namespace game
