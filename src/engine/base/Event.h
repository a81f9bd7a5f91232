#pragma once
#include <algorithm>
#include <atomic>
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Owner;

/// Reports what a handler threw; stands apart so that this header needs no log.
void LogHandlerFailure();

/// Orders raises and endings: a handler that is taken off while a raise runs is still told of it.
inline unsigned long long NextEventMoment() {
  static unsigned long long moment = 0;
  return ++moment;
}

/// One handler's place in an event; ended by hand only where a screen listens to changing things.
class Subscription {
 public:
  struct Entry {
    Entry() { ++held; }
    Entry(const Entry&) = delete;
    ~Entry() { --held; }
    Ref<Referable> owner;
    unsigned long long endedAt = 0;  // 0 = still listening
  };
  Subscription() = default;
  explicit Subscription(const std::shared_ptr<Entry>& entry) : entry(entry) {}
  void End() {
    if (auto held = entry.lock()) held->endedAt = NextEventMoment();
    entry.reset();
  }

  /// Counts the handlers that all events hold. An event lets go of an ended one with its next
  /// `Add`.
  static size_t HeldCount() { return held; }

 private:
  static inline std::atomic<size_t> held = 0;
  std::weak_ptr<Entry> entry;
};

/// News for whoever wants to hear it. Handlers run at once, in order of subscription, over the list
/// as it stood when the raise began, and end with their owner.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  Event() = default;
  Event(const Event&) {}  // a copy of an object has no listeners of its own yet
  Event& operator=(const Event&) { return *this; }

  Subscription Add(Referable& owner, Handler handler) {
    auto entry = std::make_shared<Listener>();
    entry->owner = owner;
    entry->run = std::move(handler);
    auto next = std::make_shared<List>();
    if (listeners) {
      next->reserve(listeners->size() + 1);
      std::ranges::copy_if(*listeners, std::back_inserter(*next), Listens);
    }
    next->push_back(entry);
    listeners = std::move(next);
    return Subscription(entry);
  }

  void Raise(std::type_identity_t<Args>... args) const {
    const auto running = listeners;  // a handler may destroy the sender
    if (!running) return;
    const auto begun = NextEventMoment();
    for (const auto& listener : *running) {
      if (!listener->owner || (listener->endedAt && listener->endedAt < begun)) continue;
      try {
        listener->run(args...);
      } catch (...) {
        LogHandlerFailure();
      }
    }
  }

  void Clear() { listeners.reset(); }
  bool IsEmpty() const { return !listeners || std::ranges::none_of(*listeners, Listens); }
  size_t Count() const {
    return listeners ? size_t(std::ranges::count_if(*listeners, Listens)) : 0;
  }

 private:
  struct Listener;
  using List = std::vector<std::shared_ptr<Listener>>;
  struct Listener : Subscription::Entry {
    Handler run;
  };
  static bool Listens(const std::shared_ptr<Listener>& listener) {
    return !listener->endedAt && listener->owner;
  }
  std::shared_ptr<const List> listeners;
};

}  // namespace engine
