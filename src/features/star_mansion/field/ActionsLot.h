#pragma once
#include "battle/model/Alarm.h"
#include "battle/model/BattleTypes.h"
#include "battle/model/units/GModelInfo.h"
#include "engine/motion/ClipSet.h"

// The four things that a unit of the star boss's field does with its body.
namespace game {

class MissileLot;
class PersonLot;

/// What they share: playing a clip with its sound.
class ActionLot : public Owner {
 public:
  explicit ActionLot(PersonLot& actor) : actor(actor) {}
  ActionLot(const ActionLot&) = delete;

  void CrossFade(std::string_view actionName);
  /// The same without a soft change of pose.
  void Play(std::string_view actionName);

 protected:
  /// A clip that plays once begins anew.
  void Begin(std::string_view actionName, ClipWrap wrap);
  /// Returns true if that is a change.
  bool Enter(PersonState state);

  PersonLot& actor;

 private:
  void Record(std::string_view actionName);
};

class ActionIdleLot final : public ActionLot {
 public:
  using ActionLot::ActionLot;

  void Idle(std::string_view actionName = ActionName::Idle);
  /// Plays one clip once, then loops the other.
  void Idle(std::string_view onceActionName, std::string nextActionName);
  /// Keeps the present pose.
  void IdleFrozen();
  void ClearNext() { nextActionTimer.Cancel(); }

  Alarm nextActionTimer;

 private:
  bool Stand();
};

class ActionMoveLot final : public ActionLot {
 public:
  using ActionLot::ActionLot;

  /// Runs to within reach of a unit.
  void Move(Ref<PersonLot> target, std::string_view actionName = ActionName::Move);
  /// Runs to a point, or just past it.
  void Move(float x, std::string_view actionName = ActionName::Move);
  void MoveComplete();
  /// Runs for one frame; the unit calls it.
  void Update();

 private:
  void Run(std::string_view actionName);
  void Arrive();

  Ref<PersonLot> targetPerson;
  std::optional<float> targetX;
  Listeners onTarget{this};
};

/// A blow or a shot, which hurts nobody.
class ActionAttackLot final : public ActionLot {
 public:
  using Swings = std::vector<GModelInfo::AttackActionInfo>;
  ActionAttackLot(PersonLot& actor, Swings swings)
      : ActionLot(actor), attackActions(std::move(swings)) {}

  void Attack();
  void AttackComplete();
  void AttackBreak() { AttackComplete(); }
  void SetAttackAction(Swings swings) { attackActions = std::move(swings); }
  void SetPaused(bool paused);
  /// Ends it, and takes back the missiles in flight.
  void Destroy();

 private:
  void AttackAffect();
  void CreateAffect() const;
  void AttackEnd();

  Swings attackActions;
  Ref<PersonLot> target;
  std::vector<Ref<MissileLot>> missiles;
  Alarm affectTimer, endTimer;
  Listeners onTarget{this};
};

class ActionDieLot final : public ActionLot {
 public:
  using ActionLot::ActionLot;

  void Die();
  bool dieing() const { return endTimer.IsSet(); }
  void Destroy() { endTimer.Cancel(); }

 private:
  Alarm endTimer;
};

}  // namespace game
