#include "app/time/Timer.h"

#include "engine/objects/Engine.h"

namespace game {

void Timer::Play(double offset) {
  beat.Cancel();
  if (!(interval > 0)) {  // then each interval lasts a frame
    if (!IsComplete()) beat = Every(10 * Clock::kEarly, 0, [this] { EndInterval(); });
    return;
  }
  offset = std::max(offset, 0.0);
  if (repeatCount != 0) offset = std::min(offset, interval * repeatCount);
  count = int(offset / interval + Clock::kEarly);
  spent = std::max(offset - count * interval, 0.0);
  begun = Time().GameTime() - spent;
  if (repeatCount != 0 && count >= repeatCount) return;
  beat = Every(interval - spent, interval, [this] { EndInterval(); });
}

void Timer::Play() {
  if (!IsRunning()) Play(Elapsed());
}

void Timer::Stop() {
  if (!IsRunning()) return;
  beat.Cancel();
  spent = std::clamp(Time().GameTime() - begun, 0.0, std::max(interval - 1e-5, 0.0));
}

void Timer::Reset() {
  beat.Cancel();
  count = 0;
  begun = spent = 0;
  onTimerReset.Raise();
}

void Timer::ResetPlay() {
  count = 0;
  Play(0);
  onTimerReset.Raise();
}

double Timer::Elapsed() const {
  if (!(interval > 0)) return 0;
  return interval * count + (IsRunning() ? Time().GameTime() - begun : spent);
}

void Timer::EndInterval() {
  ++count;
  begun += interval;  // what a late frame was over counts for the next interval
  spent = 0;
  if (IsComplete()) beat.Cancel();
  const Ref<Timer> self = this;
  onTimer.Raise();
  // A handler may have reset the count, or freed the timer with its owner.
  if (self && IsComplete()) onTimerComplete.Raise();
}

}  // namespace game
