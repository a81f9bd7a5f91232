/*
 * Keeps delayed and repeating calls as shared records and runs those that are due. Calls owns the
 * records, while a handle holds a weak reference, through which it can end its record or ask after
 * it. Ended records stay in the list until RunDue sweeps them out.
 */
#include "engine/objects/Calls.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/objects/Owner.h"

namespace engine {

struct Call::Record {
  Ref<Owner> owner;
  std::function<void()> run;
  double begun = 0, first = 0, period = 0;
  int64_t done = 0;
  bool repeats = false, ended = false;
  CallClock clock = CallClock::Game;

  bool IsOver() const { return ended || !owner; }
  // Counted from the beginning, so that a long row of beats gathers no error.
  double Due() const { return begun + first + static_cast<double>(done) * std::max(period, 0.0); }
};

void Call::Cancel() {
  // Only marks the record, so a call may cancel itself or another while RunDue goes through the
  // list.
  if (const auto held = record.lock()) held->ended = true;
  record.reset();
}

bool Call::IsPending() const {
  const auto held = record.lock();
  return held && !held->IsOver();
}

Call Calls::Add(Owner& owner, double first, double period, bool repeats, CallClock kind,
                std::function<void()> run) {
  auto record = std::make_shared<Call::Record>();
  record->owner = owner;
  record->run = std::move(run);
  record->begun = kind == CallClock::Game ? clock.GameTime() : clock.RealTime();
  record->first = first;
  record->period = period;
  record->repeats = repeats;
  record->clock = kind;
  records.push_back(record);
  return Call(record);
}

void Calls::RunDue() {
  const size_t count = records.size();  // calls made from now on wait for the next frame
  for (size_t i = 0; i < count; ++i) {
    const auto record = records[i];
    const double now = record->clock == CallClock::Game ? clock.GameTime() : clock.RealTime();
    // A late repeating call catches up: begun at 10 with first 1 and period 0.5, it runs three
    // times if now is 12, for 11, 11.5 and 12.
    while (!record->IsOver() && record->Due() <= now + Clock::kEarly) {
      ++record->done;
      if (!record->repeats) record->ended = true;
      Guarded(record->run, [&] { return "a delayed call of " + record->owner->Describe(); });
      // Without a period Due never moves on, so such a call is held to one run a frame.
      if (record->period <= 0) break;
    }
  }
  std::erase_if(records, [](const auto& record) { return record->IsOver(); });
}

size_t Calls::Count() const {
  return size_t(std::ranges::count_if(records, [](const auto& one) { return !one->IsOver(); }));
}

}  // namespace engine
