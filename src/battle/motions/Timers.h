#pragma once
#include "engine/objects/Owner.h"

namespace game {

using namespace engine;

/// A handle on a timer of a cast, buff or motion. Dropping it cancels nothing; on an empty one or
/// one that is over, every call but `Restart` does nothing.
class Wait {
 public:
  struct Record;
  Wait() = default;
  explicit Wait(std::shared_ptr<Record> record) : record(std::move(record)) {}

  /// Returns true until its last tick begins or it is cancelled, paused or not.
  bool IsPending() const;
  int Count() const;  // ticks so far
  void Cancel();
  /// Begins again with all of its ticks.
  void Restart();
  /// Moves the next tick, and makes the interval so much longer.
  void Lengthen(float seconds);
  float Interval() const;

  /// Stops it, whether its unit is paused or not, until `Play`.
  void Stop();
  void Play();
  /// Lets it run on while its unit is paused.
  Wait RunsOn();

 private:
  std::shared_ptr<Record> record;
};

/// Timers on game time that stop together. They end with their owner. A wait of 0 lasts a frame.
class Timers {
 public:
  static constexpr int kEndless = std::numeric_limits<int>::max();
  explicit Timers(Owner& owner) : owner(owner) {}
  Timers(const Timers&) = delete;

  /// Ticks `count` times, with the number of the tick from 0, and calls `done` after the last. With
  /// a count of 0 or less `done` is called at once.
  Wait Repeat(int count, float interval, std::function<void(int)> tick,
              std::function<void()> done = {});
  Wait After(float seconds, std::function<void()> run);
  Wait Every(float interval, std::function<void()> run);

  void SetPaused(bool value);
  bool IsPaused() const { return paused; }

 private:
  friend class Wait;
  void Update(const std::shared_ptr<Wait::Record>& timer);

  Owner& owner;
  std::vector<std::shared_ptr<Wait::Record>> running;
  bool paused = false;
};

}  // namespace game
