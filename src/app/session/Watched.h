#pragma once
#include <functional>
#include <string_view>
#include <utility>

#include "app/session/BaseModel.h"

namespace game {

// The rules for writing a field. `Admit` may correct the new value, or return false to ignore the
// write. `isNews` says whether listeners are notified. A model may define rules of its own.

/// Ignores a write of the present value.
struct Changed {
  static constexpr bool isNews = true;
  template <class T>
  static bool Admit(const BaseModel&, const T& now, T& next) {
    return next != now;
  }
};

/// Ignores a write of the present value, and stores a negative one as 0.
struct Clamped {
  static constexpr bool isNews = true;
  template <class T>
  static bool Admit(const BaseModel&, const T& now, T& next) {
    if (next == now) return false;
    if (next < T{}) next = T{};
    return true;
  }
};

/// Notifies listeners of every write, even of the present value.
struct Always {
  static constexpr bool isNews = true;
  template <class T>
  static bool Admit(const BaseModel&, const T&, T&) {
    return true;
  }
};

/// Never notifies listeners; only `react` runs.
struct Quiet : Always {
  static constexpr bool isNews = false;
};

/// A value of a model that screens can listen to: `On(user.gold, [](int before, int now) {...})`.
template <class T, class Rule = Changed>
class Watched {
 public:
  using Step = std::function<void()>;

  /// A write stores the value, runs `derive` (for fields computed from this one), notifies the
  /// listeners and runs `react`.
  Watched(BaseModel* model, std::string_view key, T first = {}, Step react = {}, Step derive = {})
      : model(*model),
        key(key),
        value(std::move(first)),
        react(std::move(react)),
        derive(std::move(derive)) {}
  Watched(const Watched&) = delete;

  const T& Get() const { return value; }
  operator const T&() const { return value; }
  const T* operator->() const { return &value; }

  void Set(T next) {
    if (!Rule::Admit(model, value, next)) return;
    const T before = std::exchange(value, std::move(next));
    if (derive) derive();
    if constexpr (Rule::isNews) Tell(before);
    if (react) react();
  }
  /// Stores the value, skipping the rule, the listeners, `derive` and `react`.
  void SetQuietly(T next) { value = std::move(next); }

  Watched& operator=(T next) {
    Set(std::move(next));
    return *this;
  }
  Watched& operator=(const Watched& other) { return *this = other.value; }
  template <class Other>
  Watched& operator+=(const Other& more) {
    return *this = T(value + more);
  }
  template <class Other>
  Watched& operator-=(const Other& less) {
    return *this = T(value - less);
  }

  /// Returns the event that `On` subscribes to. It carries the old and the new value.
  Event<const T&, const T&>& News() { return news; }

 private:
  void Tell(const T& before) {
    const T now = value;  // a handler may write again
    news.Raise(before, now);
    if (!model.ValueUpdateEvent.IsEmpty()) model.ValueUpdateEvent.Raise({key, before, now});
  }

  BaseModel& model;
  std::string_view key;
  T value;
  Step react, derive;
  Event<const T&, const T&> news;
};

}  // namespace game
