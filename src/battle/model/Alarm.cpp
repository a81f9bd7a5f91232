#include "battle/model/Alarm.h"

#include "engine/objects/Engine.h"

namespace game {

void Alarm::Set(double seconds, std::function<void()> value) {
  ring = std::move(value);
  Run(seconds);
}

void Alarm::Run(double seconds) {
  constexpr double kSoonest = 10 * Clock::kEarly;
  if (!(seconds > kSoonest)) seconds = kSoonest;
  due = Time().GameTime() + seconds;
  call = After(seconds, [this] { std::exchange(ring, nullptr)(); });
}

void Alarm::Cancel() {
  call.Cancel();
  ring = nullptr;
}

void Alarm::Pause() {
  if (!call.IsPending()) return;
  call.Cancel();
  left = due - Time().GameTime();
}

void Alarm::Unpause() {
  if (ring && !call.IsPending()) Run(left);
}

}  // namespace game
