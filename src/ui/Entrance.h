#pragma once
#include <functional>
#include <map>

#include "engine/objects/Engine.h"

namespace game {

/// What features do when the player enters the game, beside what is loaded for them.
enum class EnterStep {
  Achievements,  // these two only have to exist from now on
  DrummerShop,
  Chat,
  WelcomeBack,  // for those who were away for long; not while the tutorial runs
  Battle,
};

/// The floors above on the road into the game. Each hands its part down when it is registered, and
/// is left out until then.
class Entrance {
 public:
  static Entrance& Get() { return engine::Service<Entrance>(); }

  void Set(EnterStep step, std::function<void()> run) { steps[step] = std::move(run); }
  void Run(EnterStep step) const {
    if (const auto found = steps.find(step); found != steps.end()) found->second();
  }

  // --- The tutorial, which begins before the player has a role

  std::function<void(bool registerFront)> startGuide = [](bool) {};
  std::function<bool()> isGuideRunning = [] { return false; };

 private:
  std::map<EnterStep, std::function<void()>> steps;
};

}  // namespace game
