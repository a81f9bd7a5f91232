#pragma once
#include <deque>
#include <functional>
#include <vector>

#include "engine/objects/Owner.h"

namespace game {
using namespace engine;

/// One request after another for a list of things: the next goes out a moment after the answer to
/// the one before. It ends with its owner.
///
///     series.Start(chosen, {.send = [this](int id) { return Sell(id); }, .end = [this] { ... }});
///     server.On(Msg::Ressellitem_Pb, [this](auto&) { series.Next(); });
class SendSeries {
 public:
  struct Steps {
    std::function<bool(int id)> send;  // false when there is nothing to ask for this one
    std::function<void()> end = {};
  };

  explicit SendSeries(Owner* owner) : owner(*owner) {}

  /// Ends a series that is under way.
  void Start(const std::vector<int>& ids, Steps steps) {
    Stop();
    left.assign(ids.begin(), ids.end());
    doing = std::move(steps);
    isRunning = true;
    Step();
  }
  /// The answer has come.
  void Next() {
    if (std::exchange(isWaiting, false)) Step();
  }
  void Stop() {
    pause.Cancel();
    isRunning = isWaiting = false;
  }
  bool IsRunning() const { return isRunning; }

 private:
  static constexpr double kPause = 0.2;

  void Step() {
    if (!left.empty()) {
      pause = owner.After(kPause, [this] { SendFirst(); });
      return;
    }
    isRunning = false;
    if (doing.end) doing.end();
  }
  void SendFirst() {
    const int id = left.front();
    left.pop_front();
    isWaiting = true;
    if (!doing.send(id)) Next();
  }

  Owner& owner;
  Call pause;
  Steps doing;
  std::deque<int> left;
  bool isRunning = false, isWaiting = false;
};

}  // namespace game
