#pragma once
#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <string>

#include "world/servers/WorldClock.h"

namespace game::world {

/// The trouble that a play makes: answers that come late, never, or as nonsense.
class Trouble {
 public:
  explicit Trouble(const WorldClock& clock) : clock(clock) {}

  void Slow(double seconds) { delay = seconds; }
  void TalkNonsense() { nonsense = true; }
  void FallSilent() { silent = true; }
  bool IsSilent() const { return silent; }
  bool SpoilsAnswers() const { return silent || nonsense; }
  /// Who waits in silence then finds the line dead.
  void End();

  /// Keeps a visitor waiting as long as he has to, then has him served, after those who came before
  /// him. Returns false if he gets no answer any more.
  bool Outlast(int socket, const std::atomic<bool>& closing, const std::function<void()>& serve);
  /// What goes out in place of an answer.
  std::string Garbled(std::string bytes) const;

  /// How many are kept waiting on purpose. The client's clock must go on for them.
  int KeptWaiting();

 private:
  struct Visitor {
    int socket;
    double until;
  };
  bool IsNext(const Visitor& visitor);

  const WorldClock& clock;
  std::atomic<double> delay = 0;
  std::atomic<bool> nonsense = false, silent = false;
  std::mutex lock;
  std::list<Visitor> waiting;
};

}  // namespace game::world
