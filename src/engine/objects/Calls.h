#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Clock;
class Owner;

enum class CallClock { Game, Real };

/// A delayed or repeating call. Giving the handle a new call cancels the old one; dropping the
/// handle does not.
class Call {
 public:
  struct Record;
  Call() = default;
  explicit Call(std::weak_ptr<Record> record) : record(std::move(record)) {}
  Call(Call&&) = default;
  Call(const Call&) = delete;
  Call& operator=(Call&& other) noexcept {
    if (this != &other) {
      Cancel();
      record = std::move(other.record);
    }
    return *this;
  }
  void Cancel();
  bool IsPending() const;

 private:
  std::weak_ptr<Record> record;
};

/// All delayed calls of the engine, run in the order in which they were made.
class Calls {
 public:
  explicit Calls(const Clock& clock) : clock(clock) {}
  Call Add(Owner& owner, double first, double period, bool repeats, CallClock kind,
           std::function<void()> run);
  void RunDue();
  size_t Count() const;

 private:
  const Clock& clock;
  std::vector<std::shared_ptr<Call::Record>> records;
};

}  // namespace engine
