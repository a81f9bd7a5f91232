#pragma once
#include <deque>

#include "battle/model/units/PersonModel.h"
#include "engine/objects/Owner.h"

namespace game {

class SkillTrigger;

/// A unit's skills: the triggers that fire them and the casts that are under way.
class PersonSkill final : public Owner {
 public:
  explicit PersonSkill(Person& actor) : actor(actor) {}
  PersonSkill(const PersonSkill&) = delete;
  void Init();
  void Destroy();

  /// Casts a skill with the strength of 1 to 3 balls; `trigger` is the unit that caused it, the
  /// caster himself when null. A cast that needs his body waits while another has it. Returns false
  /// when the skill may not fire.
  bool TriggerSkill(const SkillDetailInfo& skillDetailInfo, Person* trigger, int multiple);
  /// Returns true when neither death, silence nor the state of the fight forbids the skill.
  bool CheckTrigger(const SkillDetailInfo& skillDetailInfo) const;

  // --- Triggers: one for each skill, from the unit's arrival until it has fallen

  std::vector<std::shared_ptr<SkillTrigger>> skillTriggers;
  SkillTrigger* skillTriggerActive = nullptr;  // the last of type `Active`

  void InitSkillTrigger();
  void RemoveSkillTrigger();
  SkillTrigger* GetSkillTrigger(int skillId) const;
  bool HasSkill(int skillId) const { return GetSkillTrigger(skillId) != nullptr; }
  SkillTrigger* GetSkillExecuterisActive1() const;  // the first trigger of type `Active`
  SkillTrigger* GetSkillExecuterisActive2() const;  // that of the great skill
  SkillTrigger* GetSkillExecuterisActive3() const;  // that of the ball skill

  // --- Casts, the oldest first

  std::vector<std::shared_ptr<SkillExecuter>> skillExecuters;

  SkillExecuter* GetSkillExecuter(int skillId) const;
  std::vector<SkillExecuter*> GetSkillExecuters(int skillId) const;
  int GetSkillExecuterCount(int skillId) const { return int(GetSkillExecuters(skillId).size()); }
  void ClearAllSkillExecuters();

  /// Breaks every cast and fires no more.
  void EndFight();
  void Pause();
  void Unpause();

  std::string Describe() const override;

 private:
  struct WaitSkill {
    SkillRow skillDetailInfo;
    Person* trigger = nullptr;
    int multiple = 0;
  };
  void FireWaiting();
  void Forget(const SkillExecuter* ended);

  Person& actor;
  std::deque<WaitSkill> waitSkills;
  bool closed = false;
};

}  // namespace game
