#pragma once
#include <functional>
#include <map>

#include "engine/base/Log.h"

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
  StateWarServer,
  ChatClient,
  StateWarChatClient,
};

class SessionEnd {
 public:
  void Set(EndStep step, std::function<void()> run) { steps[step] = std::move(run); }

  /// Runs the steps from one to another, both included. One that fails does not keep the others
  /// from ending.
  void Run(EndStep first, EndStep last) const {
    for (const auto& [step, run] : steps) {
      if (step < first || step > last) continue;
      engine::Guarded(run, [] { return "the end of the session"; });
    }
  }

 private:
  std::map<EndStep, std::function<void()>> steps;
};

}  // namespace game
