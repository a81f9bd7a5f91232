#pragma once
#include "battle/effects/Dice.h"
#include "battle/effects/ExeArgs.h"
#include "battle/effects/Family.h"
#include "battle/effects/SkillTrigger.h"

namespace game {

/// Fires a skill on what happens to the units that it watches. The base knows who these are, and
/// owns the row's chance and cool-down; a class says in `Watch` what it waits for.
class SkillTriggerEvt : public SkillTrigger {
 public:
  struct Given {
    Person& actor;
    const SkillDetailInfo& skill;
  };
  explicit SkillTriggerEvt(const Given& given);
  static Family<SkillTriggerEvt, Given>& All();

  void Init() override;
  void Pause() override { cd.paused = true; }
  void Unpause() override { cd.paused = false; }

  /// Fires by the row's chance and conditions, and starts the cool-down.
  bool TriggerSkill(Person* trigger, int multiple = 1) override;
  using SkillTrigger::TriggerSkill;
  bool cdIsRunning() const { return triggerInfo().hasTriggerEvtCD() && !cd.full(); }

 protected:
  /// Called for each watched unit, and anew with each wave or change of the attack target.
  virtual void Watch(Person& target) = 0;

  /// Listens for as long as the unit is watched, but not during the cool-down.
  template <class... Args, class F>
  void OnTarget(Event<Args...>& event, F handler) {
    onTargets.On(event, [this, handler = std::move(handler)](Args... values) mutable {
      if (cdIsRunning()) return;
      if constexpr (std::invocable<F&, Args...>) {
        handler(values...);
      } else {
        handler();
      }
    });
  }

  const ExeArgs args;
  Listeners onTargets{this};

 private:
  Persons Targets() const;
  void UpdateTargets();

  CD cd;
};

using Triggers = Family<SkillTriggerEvt, SkillTriggerEvt::Given>;
void AddTriggers(Triggers& all);

}  // namespace game
