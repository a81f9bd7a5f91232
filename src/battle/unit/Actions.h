#pragma once
#include "battle/model/Alarm.h"
#include "battle/model/units/PersonModel.h"
#include "engine/motion/ClipSet.h"

// The five things that a unit does with its body. Each plays its clips and sets its state; each
// tidies up when somebody else takes the unit out of that state.
namespace game {

class Missile;

/// What the five actions share: playing a clip with the effects and the sound that go with it.
class Action : public Owner {
 public:
  explicit Action(Person& actor) : actor(actor) {}
  Action(const Action&) = delete;

  void CrossFade(std::string_view actionName);
  /// The same without a soft change of pose.
  void Play(std::string_view actionName);

  std::string Describe() const override;

 protected:
  /// Plays a clip from its start, even when it is playing already.
  void Restart(std::string_view actionName, ClipWrap wrap);
  void Loop(std::string_view actionName);

  Person& actor;

 private:
  void ChangeActionRow(std::string_view actionName);
  void AddEffect();
  void RemoveEffect();
};

/// Standing, flinching and frozen poses. Each is refused while idling is forbidden, and is an error
/// for a dead unit.
class ActionIdle final : public Action {
 public:
  using Action::Action;
  void Init();

  void Idle(std::string_view actionName = ActionName::Idle);
  /// Plays one clip once, then loops the other.
  void Idle(std::string_view onceActionName, std::string_view loopActionName);
  /// Keeps the present pose.
  void IdleFrozen();

  void ClearNext();
  bool hasNextAction() const { return !nextActionName.empty(); }
  void Pause() { nextActionTimer.Pause(); }
  void Unpause() { nextActionTimer.Unpause(); }

 private:
  bool Begin();
  void Stand();

  std::string nextActionName;
  Alarm nextActionTimer;
};

/// Walking, to within reach of a unit or to a point. While that is forbidden the unit stands.
class ActionMove final : public Action {
 public:
  using Action::Action;
  void Init();

  void Move(Person* target, std::string_view actionName = ActionName::Move);
  /// The walk ends in the first frame at or beyond the point.
  void Move(float targetX, std::string_view actionName = ActionName::Move);
  /// Forgets the goal, without an event or a change of state.
  void MoveComplete();
  bool moving() const { return targetPerson || targetX != kNoGoal; }

  /// Walks for one frame; the unit calls it.
  void Update();

 private:
  static constexpr float kNoGoal = -1;
  void Walk(std::string_view actionName);
  void Arrive();

  Person* targetPerson = nullptr;
  float targetX = kNoGoal;
  Listeners onTarget{this};
};

/// The normal attack. A healer strikes a hurt ally instead, which heals him.
class ActionAttack final : public Action {
 public:
  using Action::Action;
  void Init();
  void Destroy();

  void Attack();
  /// Drops the attack under way, without an event or a change of state.
  void AttackComplete();
  void AttackBreak() { AttackComplete(); }
  bool attacking() const { return target != nullptr; }
  bool isHealingAttack() const;

  /// Shown on a unit that steals life.
  static inline const EffectInfo suckBloodEffect{"Public/4_XiXue_7", 7, 1};

  /// The clips that it picks from.
  std::vector<GModelInfo::AttackActionInfo> attackActions;
  void SetAttackAction(std::vector<GModelInfo::AttackActionInfo> ats) {
    attackActions = std::move(ats);
  }

  /// Lets a blow, or the missile that carried it, land on a unit.
  void CreateAffect(Person& struck);
  void AddMissile(Missile& missile);
  void RemoveMissile(Missile& missile);

  void Pause();
  void Unpause();

 private:
  Person* ChooseTarget() const;
  void FaceTarget();
  void AttackAffect();
  void AttackEnd();
  void CallOff();
  void Heal(Person& ally);
  void Hurt(Person& foe);

  Person* target = nullptr;
  std::vector<Ref<Missile>> missiles;  // in flight
  Alarm affectTimer, endTimer;
  Listeners onTarget{this};
};

/// The clips of a cast: a wind-up, and a loop for as long as it channels. The cool-down of the
/// normal attack stands still during both.
class ActionSkill final : public Action {
 public:
  using Action::Action;
  void Init();
  void Destroy();

  /// A dead unit rises with one point of life for it.
  void PlayRise(SkillExecuter& se, std::string_view actionRiseName);
  /// Refused for a dead unit, who would stand up without life and could never be killed.
  void PlayLoop(SkillExecuter& se, std::string_view actionName, ClipWrap wrapMode = ClipWrap::Loop);
  /// Does nothing unless the loop is this cast's.
  void StopLoop(const SkillExecuter& skillExecuter);

  bool riseing() const { return riseSkillExecuter != nullptr; }
  bool looping() const { return loopSkillExecuter != nullptr; }
  bool riseingOrLooping() const { return riseing() || looping(); }
  // A cast may end before its clip does, so these are only to be compared.
  const SkillExecuter* skillExecuterRise() const { return riseSkillExecuter; }
  const SkillExecuter* skillExecuterLoop() const { return loopSkillExecuter; }

  void Pause() { endTimer.Pause(); }
  void Unpause() { endTimer.Unpause(); }

 private:
  void EndRise();
  void OnStateLeft(PersonState left);

  SkillExecuter *riseSkillExecuter = nullptr, *loopSkillExecuter = nullptr;
  // Kept in memory until the next clip, so that no other cast gets the same address.
  std::shared_ptr<SkillExecuter> keptRise, keptLoop;
  Alarm endTimer;
};

/// Falling. The fight finishes the death when the clip is over, even in a pause.
class ActionDie final : public Action {
 public:
  using Action::Action;
  void Init();
  void Destroy() { endTimer.Cancel(); }

  void Die();
  bool dieing() const { return endTimer.IsSet(); }

 private:
  Alarm endTimer;
};

}  // namespace game
