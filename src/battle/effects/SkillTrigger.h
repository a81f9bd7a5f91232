#pragma once
#include "battle/field/Battlefield3D.h"

namespace game {

/// Decides when one skill of a unit fires, and asks the unit to cast it. The base itself never
/// fires: balls and other skills cast its skill.
class SkillTrigger : public Owner {
 public:
  /// Returns the kind that the skill's row names, or null, with one log line, if there is no such
  /// kind.
  static std::shared_ptr<SkillTrigger> Make(Person& actor, const SkillDetailInfo& skill);
  SkillTrigger(Person* actor, const SkillDetailInfo& skill);

  Person* const actor;  // null for a combo
  const SkillDetailInfo* const skillDetailInfo;

  virtual void Init() {}
  /// Makes it fire no more.
  void Destroy() { Retire(); }
  virtual void Pause() {}
  virtual void Unpause() {}

  /// Casts its skill, or the one that its row appoints. Returns true when that began or was queued.
  virtual bool TriggerSkill(Person* trigger, int multiple);
  bool TriggerSkill(Person& caster, Person* trigger, int multiple);
  /// Returns true when the conditions of that skill hold and the unit may cast it.
  virtual bool CheckTrigger(Person* trigger, int multiple) const;
  bool skillEnable() const { return CheckTrigger(actor, 1); }

  std::string Describe() const override;

 protected:
  const SkillTriggerInfo& triggerInfo() const { return skillDetailInfo->triggerInfo; }
  /// Returns the skill that a firing casts, or null when the unit lacks it.
  const SkillDetailInfo* Appointed(const Person& unit) const;

 private:
  bool CheckTriggerCondition(Person* trigger, const SkillTriggerInfo::TriggerCondition& condition,
                             const SkillExeInfo* exeInfo) const;

  SkillRow keptSkill;
};

}  // namespace game
