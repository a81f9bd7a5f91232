// Buffs that take a unit out of the fight without holding it still.
#include "battle/effects/shapes/ControlState.h"

namespace game {
namespace {

/// The carrier cannot parry, and each hit that lands may bring him to his senses.
class Panic : public ControlState {
 public:
  using ControlState::ControlState;

 protected:
  void WakeByHits() {
    DropGuard();
    On(carrier.PersonEvent.BeHpDamageBack, [this](HpDamage& damage) {
      if (damage.hit && RollBelow(probability)) Destroy();
    });
  }

  const float probability = args.Float(0);
};

/// The carrier cowers, and afterwards may run off for a while.
class BuffExecuter_8 final : public Panic {
 public:
  using Panic::Panic;

 private:
  void StartExecute() override {
    using enum Condition;
    if (TakeHold({ActionName::Dread, {ForbidIdle, ForbidFind, ForbidAttack}})) {
      WakeByHits();
    }
  }

  // He runs to the right whatever his team, and it is the creator who has to stand still.
  void OnDurationTimer() override {
    constexpr float kFlight = 2;
    if (moveBattleLength == 0) return Destroy();
    After(moveBattleLength, [this] { Destroy(); });
    if (Present(creator)) HoldOn(*creator, {Condition::ForbidMove});
    carrier.actionMove.Move(carrier.x() + kFlight);
  }

  const float moveBattleLength = args.Float(1);
};

/// The carrier wanders to and fro.
class BuffExecuter_9 final : public Panic {
 public:
  using Panic::Panic;

 private:
  void StartExecute() override {
    using enum Condition;
    constexpr float kEvery = 1.5f;
    if (!TakeHold({kAnyPose, {ForbidFind, ForbidAttack}})) return;
    WakeByHits();
    On(carrier.PersonEvent.MoveEnd, [this] {
      if (!carrier.dead()) carrier.actionIdle.Idle(ActionName::Dread);
    });
    moveTargetTimer = Every(kEvery, [this] { Wander(); });
    Wander();
  }
  void OnReset() override { moveTargetTimer.Restart(); }

  void Wander() {
    constexpr float kFarthest = 2;
    if (carrier.personModel.forbidMove()) return;
    carrier.actionMove.Move(carrier.x() + Random().Float(-kFarthest, kFarthest));
  }

  Wait moveTargetTimer;
};

}  // namespace

void AddPanics(Buffs& all) {
  all.Add<BuffExecuter_8>(8);
  all.Add<BuffExecuter_9>(9);
}

}  // namespace game
