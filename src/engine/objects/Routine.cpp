#include "engine/objects/Routine.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Owner.h"

namespace engine {

struct RoutineRecord : std::enable_shared_from_this<RoutineRecord> {
  Ref<Owner> owner;
  std::function<Routine()> make;  // keeps what the routine's lambda has captured
  std::optional<Routine> routine;
  Wait* wait = nullptr;
  bool running = false, ended = false;

  bool IsOver() const { return ended || !owner; }

  // Running code goes on to its next wait; its frame is destroyed only after that.
  void End() {
    ended = true;
    if (running) return;
    routine.reset();
    make = nullptr;
  }
};

void Routine::promise_type::unhandled_exception() { LogHandlerFailure(); }

Wait::~Wait() {
  if (record && record->wait == this) record->wait = nullptr;
}

void Wait::await_suspend(Routine::Handle handle) {
  waiting = handle;
  record = handle.promise().record;
  record->wait = this;
  begun = Engine::Get().Time().FrameNumber();
  Begin();
}

void Wait::GoOn() {
  if (!record || record->wait != this || record->IsOver()) return;
  Routines::Resume(*record, waiting);
}

void TimeWait::Begin() {
  const Clock& clock = Engine::Get().Time();
  due = (real ? clock.RealTime() : clock.GameTime()) + seconds;
}

bool TimeWait::IsOver() {
  const Clock& clock = Engine::Get().Time();
  return due <= (real ? clock.RealTime() : clock.GameTime()) + Clock::kEarly;
}

void RoutineHandle::Stop() {
  if (const auto held = record.lock()) held->End();
  record.reset();
}

bool RoutineHandle::IsRunning() const {
  const auto held = record.lock();
  return held && !held->IsOver();
}

void Routines::Resume(RoutineRecord& record, std::coroutine_handle<> at) {
  const auto held = record.shared_from_this();
  record.wait = nullptr;
  record.running = true;
  at.resume();
  record.running = false;
  if (record.ended || record.routine->handle.done()) record.End();
}

RoutineHandle Routines::Start(Owner& owner, std::function<Routine()> make) {
  auto record = std::make_shared<RoutineRecord>();
  record->owner = owner;
  record->make = std::move(make);
  record->routine.emplace(record->make());
  record->routine->handle.promise().record = record.get();
  records.push_back(record);
  owner.hasRoutines = true;
  Resume(*record, record->routine->handle);
  return RoutineHandle(record);
}

void Routines::StopAll(Owner& owner) {
  if (!owner.hasRoutines) return;
  owner.hasRoutines = false;
  const auto all = records;  // what a routine held may start or stop others as it goes
  for (const auto& record : all) {
    if (record->owner == &owner) record->End();
  }
}

void Routines::RunDue() {
  const int64_t frame = Engine::Get().Time().FrameNumber();
  const size_t count = records.size();
  for (size_t i = 0; i < count; ++i) {
    const auto record = records[i];
    Wait* wait = record->wait;
    if (record->IsOver() || !wait || wait->begun >= frame) continue;
    bool over = false;
    record->running = true;  // the condition may end the owner, and with it this routine
    const bool asked = Guarded([&] { over = wait->IsOver(); },
                               [&] { return "a routine of " + record->owner->Describe(); });
    record->running = false;
    if (!asked || record->IsOver()) {
      record->End();
    } else if (over && record->wait == wait) {
      Resume(*record, wait->waiting);
    }
  }
  std::vector<std::shared_ptr<RoutineRecord>>
      over;  // ended ones may run destructors: off the list first
  std::erase_if(records, [&](const auto& record) {
    if (!record->IsOver()) return false;
    over.push_back(record);
    return true;
  });
  for (const auto& record : over) record->End();
}

size_t Routines::Count() const {
  return size_t(std::ranges::count_if(records, [](const auto& one) { return !one->IsOver(); }));
}

}  // namespace engine
