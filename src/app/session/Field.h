#pragma once
#include <functional>
#include <string_view>
#include <utility>

#include "app/session/BaseModel.h"

namespace game {

// What writing a value does. News always carries the stored values, after they were stored.
struct Changed {};  // an equal value does nothing
struct Clamped {};  // an equal value does nothing, then one below 0 becomes 0
struct Always {};   // every write is news
struct Quiet {};    // no news, only the reaction

/// A value of a model that screens can listen to: `On(user.gold, [](int before, int now) {...})`.
template <class T, class Rule = Changed>
class Field {
 public:
  using Step = std::function<void()>;

  /// `react` runs after the news; `derive` before it, for values that are computed from this one.
  Field(BaseModel* model, std::string_view key, T first = {}, Step react = {}, Step derive = {})
      : model(*model),
        key(key),
        value(std::move(first)),
        react(std::move(react)),
        derive(std::move(derive)) {}
  Field(const Field&) = delete;

  const T& Get() const { return value; }
  operator const T&() const { return value; }
  const T* operator->() const { return &value; }

  void Set(T next) {
    if constexpr (std::is_same_v<Rule, Changed> || std::is_same_v<Rule, Clamped>) {
      if (next == value) return;
    }
    if constexpr (std::is_same_v<Rule, Clamped>) {
      if (next < T{}) next = T{};
    }
    const T before = std::exchange(value, std::move(next));
    if (derive) derive();
    if constexpr (!std::is_same_v<Rule, Quiet>) Tell(before);
    if (react) react();
  }
  Field& operator=(T next) {
    Set(std::move(next));
    return *this;
  }
  Field& operator=(const Field& other) { return *this = other.value; }
  template <class Other>
  Field& operator+=(const Other& more) {
    return *this = T(value + more);
  }
  template <class Other>
  Field& operator-=(const Other& less) {
    return *this = T(value - less);
  }

  /// What `On` subscribes to: the value before and the value now.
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
