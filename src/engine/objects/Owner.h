#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Routine.h"

namespace engine {

/// Whoever listens, waits and repeats: a component, controller or model. All that it started ends
/// with it, so nobody unsubscribes or cancels by hand.
class Owner : public Referable {
 public:
  Owner() = default;
  Owner(const Owner&) {}
  Owner& operator=(const Owner&) { return *this; }

  /// Runs the handler each time the event is raised. A handler may leave out the arguments.
  template <class... Args, class F>
  Subscription On(Event<Args...>& event, F handler) {
    if constexpr (std::invocable<F&, Args...>) {
      return event.Add(*this, std::move(handler));
    } else {
      return event.Add(*this, [handler = std::move(handler)](Args...) mutable { handler(); });
    }
  }

  /// The same for anything that names its news, such as an observable value.
  template <class Source, class F>
    requires requires(Source& source) { source.News(); }
  Subscription On(Source& source, F handler) {
    return On(source.News(), std::move(handler));
  }

  /// Runs `run` once after so many seconds, never inside this call.
  Call After(double seconds, std::function<void()> run, CallClock clock = CallClock::Game);

  /// Runs `run` after `first` seconds and then at each period; a period of 0 means every frame.
  Call Every(double first, double period, std::function<void()> run,
             CallClock clock = CallClock::Game);

  /// Starts a routine, which runs at once up to its first wait: `Start([this]() -> Routine {...})`.
  RoutineHandle Start(std::function<Routine()> make);
  void StopRoutines();

  /// Ends all that was started here and empties every `Ref`, while the members still stand.
  void Retire();

  /// What the log calls this owner.
  virtual std::string Describe() const { return "an owner"; }

 protected:
  /// Returns whether a routine may start now; an inactive object refuses.
  virtual bool MayRunRoutines() const { return true; }

 private:
  friend class Routines;
  bool hasRoutines = false;
};

/// Subscriptions that are dropped together when a widget is bound to another unit or record.
class Listeners {
 public:
  explicit Listeners(Owner& owner) : owner(owner) {}
  explicit Listeners(Owner* owner) : owner(*owner) {}
  template <class Source, class F>
  void On(Source& source, F handler) {
    all.push_back(owner.On(source, std::move(handler)));
  }
  void Clear() {
    for (Subscription& one : all) one.End();
    all.clear();
  }

 private:
  Owner& owner;
  std::vector<Subscription> all;
};

}  // namespace engine
