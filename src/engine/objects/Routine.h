#pragma once
#include <coroutine>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Clock;
class Owner;
class Wait;

/// One started routine with the routines that it waits for.
struct RoutineRecord;

/// Work over several frames, written as straight code: `co_await Seconds(0.2f);`.
class Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  explicit Routine(Handle handle) : handle(handle) {}
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }

  /// Waiting for another routine starts it at once and goes on as soon as it has ended, however.
  auto operator co_await() &&;

 private:
  friend class Routines;
  Handle handle;
};

struct Routine::promise_type {
  RoutineRecord* record = nullptr;
  std::coroutine_handle<> outer;

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  auto final_suspend() noexcept {
    struct GoOn {
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(Handle ended) noexcept {
        const auto outer = ended.promise().outer;
        return outer ? outer : std::noop_coroutine();
      }
      void await_resume() noexcept {}
    };
    return GoOn{};
  }
  void return_void() {}
  void unhandled_exception();  // logged; the routine ends there
};

inline auto Routine::operator co_await() && {
  struct Inner {
    Handle inner;
    bool await_ready() { return false; }
    std::coroutine_handle<> await_suspend(Handle outer) {
      inner.promise().outer = outer;
      inner.promise().record = outer.promise().record;
      return inner;
    }
    void await_resume() {}
  };
  return Inner{handle};
}

/// What a routine can wait for. It is asked once a frame, from the next frame on; who knows the
/// moment better (a web request) overrides `IsOver` with false and calls `GoOn`.
class Wait {
 public:
  Wait() = default;
  Wait(const Wait&) = delete;
  virtual ~Wait();
  virtual bool IsOver() = 0;

  bool await_ready() { return false; }
  void await_suspend(Routine::Handle waiting);
  void await_resume() {}

 protected:
  virtual void Begin() {}  // the routine waits from now on
  void GoOn();             // resumes the routine inside this call

 private:
  friend class Routines;
  Routine::Handle waiting;
  RoutineRecord* record = nullptr;
  int64_t begun = 0;
};

class UntilWait : public Wait {
 public:
  explicit UntilWait(std::function<bool()> test) : test(std::move(test)) {}
  bool IsOver() override { return test(); }

 private:
  std::function<bool()> test;
};

class TimeWait : public Wait {
 public:
  TimeWait(double seconds, bool real) : seconds(seconds), real(real) {}
  bool IsOver() override;

 private:
  void Begin() override;
  double seconds, due = 0;
  bool real;
};

inline TimeWait Seconds(double seconds) { return {seconds, false}; }
inline TimeWait RealSeconds(double seconds) { return {seconds, true}; }
inline TimeWait NextFrame() { return {0, true}; }
inline UntilWait Until(std::function<bool()> test) { return UntilWait(std::move(test)); }

/// Holds on to a started routine; copies mean the same one.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(const std::shared_ptr<RoutineRecord>& record) : record(record) {}
  void Stop();
  bool IsRunning() const;

 private:
  std::weak_ptr<RoutineRecord> record;
};

/// All routines of the engine, resumed in the order in which they were started.
class Routines {
 public:
  RoutineHandle Start(Owner& owner, std::function<Routine()> make);
  void StopAll(Owner& owner);
  void RunDue();
  size_t Count() const;

 private:
  friend class Wait;
  friend class RoutineHandle;
  static void Resume(RoutineRecord& record, std::coroutine_handle<> at);
  std::vector<std::shared_ptr<RoutineRecord>> records;
};

}  // namespace engine
