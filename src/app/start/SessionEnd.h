#pragma once
#include <functional>
#include <map>

namespace game {

/// What ends when the player logs out, in this order. Each floor hands its own part down when it is
/// registered; what was never used has nothing to end.
enum class EndStep {
  Battle,  // first, while its screens still stand
  StarBossBattle,
  PressTips,
  Scenes,
  Panels,
  Layers,
  GameServer,  // a frame later, with the controllers
  ChatClient,
  StateWarChatClient,
};

class SessionEnd {
 public:
  void Set(EndStep step, std::function<void()> run) { steps[step] = std::move(run); }

  /// Runs the steps from one to another, both included.
  void Run(EndStep first, EndStep last) const {
    for (const auto& [step, run] : steps) {
      if (step >= first && step <= last) run();
    }
  }

 private:
  std::map<EndStep, std::function<void()>> steps;
};

}  // namespace game
