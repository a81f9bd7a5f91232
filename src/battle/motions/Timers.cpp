/*
 * Runs callbacks on game time by means of repeating engine calls made through the owner, with one
 * shared record per timer. `Repeat` fills a record and has `Restart` enter it in the list of
 * running timers, so a first start and a later one take the same path. A pause, a stop or a longer
 * interval changes a flag or number and then goes through `Update`, which either stands the timer,
 * keeping the seconds left, or makes a call for those seconds.
 */
#include "battle/motions/Timers.h"

#include "engine/objects/Engine.h"

namespace game {
namespace {

constexpr double kSoonest = 10 * Clock::kEarly;
constexpr double kShortestBeat = 0.005;  // a shorter one ticks once a frame

/// A float such as 0.3f lies a little off, which a long row of beats would gather.
double WholeSeconds(float seconds) { return std::round(double(seconds) * 1e5) / 1e5; }

}  // namespace

struct Wait::Record {
  Ref<Owner> owner;
  Timers* timers = nullptr;  // valid while the owner is
  std::function<void(int)> tick;
  std::function<void()> done;
  double interval = 0;
  int repeats = 0;

  int count = 0;
  Call call;
  double due = 0;   // game time of the next tick, while it runs
  double left = 0;  // seconds to the next tick, while it stands
  bool cancelled = false, stopped = false, runsOn = false;

  bool IsPending() const { return owner && !cancelled && count < repeats; }
  void Stand() {
    // Reads the time left only from a live call, so standing twice does not spoil it: due at 10.0
    // and stood at 9.4, it keeps 0.6.
    if (call.IsPending()) left = due - Time().GameTime();
    call.Cancel();
  }
  void Tick() {
    const int number = count;
    // An endless timer's count stops one short of `kEndless`, so it neither overflows nor reaches
    // `repeats`.
    if (repeats != Timers::kEndless || count < repeats - 1) ++count;
    due += interval;
    // Cancelled before the last tick runs, so that a `Restart` from within `tick` keeps its new
    // call; the count is then 0 again and `done` is not called.
    if (count == repeats) call.Cancel();
    tick(number);
    if (owner && !cancelled && count == repeats && done) done();
  }
};

Wait Timers::Repeat(int count, float interval, std::function<void(int)> tick,
                    std::function<void()> done) {
  if (count <= 0) {
    if (done && owner.IsAlive()) done();
    return {};
  }
  const double seconds = WholeSeconds(interval);
  const auto timer = std::make_shared<Wait::Record>();
  *timer = {.owner = owner,
            .timers = this,
            .tick = std::move(tick),
            .done = std::move(done),
            .interval = seconds,
            .repeats = count};
  Wait wait(timer);
  wait.Restart();
  return wait;
}

Wait Timers::After(float seconds, std::function<void()> run) {
  return Repeat(1, seconds, [run = std::move(run)](int) { run(); });
}

Wait Timers::Every(float interval, std::function<void()> run) {
  return Repeat(kEndless, interval, [run = std::move(run)](int) { run(); });
}

void Timers::SetPaused(bool value) {
  paused = value;
  for (const auto& timer : running) Update(timer);
}

/// Starts or stops the engine's call, as the timer's flags and the pause ask.
void Timers::Update(const std::shared_ptr<Wait::Record>& timer) {
  if (!timer->IsPending() || timer->stopped || (paused && !timer->runsOn)) return timer->Stand();
  if (timer->call.IsPending()) return;
  // Raises a wait of 0, or a time left that has gone below 0, to the shortest first wait.
  const double first = timer->left > kSoonest ? timer->left : kSoonest;
  timer->due = Time().GameTime() + first;
  timer->call = owner.Every(first, timer->interval >= kShortestBeat ? timer->interval : 0,
                            [timer] { timer->Tick(); });
}

bool Wait::IsPending() const { return record && record->IsPending(); }
int Wait::Count() const { return record ? record->count : 0; }
float Wait::Interval() const { return record ? float(record->interval) : 0; }

void Wait::Cancel() {
  if (!record) return;
  record->cancelled = true;
  record->call.Cancel();
}

void Wait::Restart() {
  if (!record || !record->owner) return;
  auto& running = record->timers->running;
  // Finished timers leave the list here, and the record's own old entry goes too, so it is never
  // listed twice.
  std::erase_if(running, [this](const auto& one) { return one == record || !one->IsPending(); });
  running.push_back(record);
  record->call.Cancel();
  record->cancelled = record->stopped = false;
  record->count = 0;
  record->left = record->interval;
  record->timers->Update(record);
}

void Wait::Lengthen(float seconds) {
  if (!IsPending()) return;
  // `Update` leaves a live call as it is, so the timer must stand before its times change. With an
  // interval of 2 and 0.5 left, adding 1 gives a tick in 1.5 seconds and then one every 3.
  record->Stand();
  record->left += WholeSeconds(seconds);
  record->interval += WholeSeconds(seconds);
  record->timers->Update(record);
}

void Wait::Stop() {
  if (!IsPending()) return;
  record->stopped = true;
  record->timers->Update(record);
}

void Wait::Play() {
  if (!IsPending()) return;
  record->stopped = false;
  record->timers->Update(record);
}

Wait Wait::RunsOn() {
  if (IsPending()) {
    record->runsOn = true;
    record->timers->Update(record);
  }
  return *this;
}

}  // namespace game
