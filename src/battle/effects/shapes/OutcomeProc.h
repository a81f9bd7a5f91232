#pragma once
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Proc.h"

namespace game {

/// The base of the buffs that react to blocked, dodged or critical hits, as their row chooses.
class OutcomeProc : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  /// The cool-down begins when the reaction has returned.
  void OnOutcome(Event<HpDamage&>& event, std::function<void()> react) {
    On(event, [this, react = std::move(react)](HpDamage& hit) {
      const bool counts = (onBlock && hit.block) || (onDodge && hit.dodge) || (onCrit && hit.crit);
      if (!proc.IsReady() || !counts || !proc.Rolls()) return;
      react();
      proc.StartCoolDown();
    });
  }

 private:
  const bool onBlock = args.Int(0) == 1, onDodge = args.Int(1) == 1, onCrit = args.Int(2) == 1;
  Proc proc{{.chance = args.Float(3), .coolDown = args.Float(4)}};
};

}  // namespace game
