#pragma once
#include "battle/effects/SkillTrigger.h"

namespace game {

/// A skill of several generals together. Their ball skills fill its gauge, and it is lit while
/// enough of them stand.
class SkillTriggerCombo final : public SkillTrigger {
 public:
  SkillTriggerCombo(Battlefield3D& bf3D, const SkillDetailInfo& skill);
  /// Finds the partners among the team's units.
  void Init(Team side);

  /// Returns the combo of a unit's side, or null.
  static SkillTriggerCombo* Of(const Person& unit, int skillId);

  Team team = Team::Attack;
  Persons comboPersons;     // every unit whose general is a partner
  Persons useComboPersons;  // those who take part now; the first one casts
  Event<SkillTriggerCombo&> comboPrtChange, comboLightChange;

  bool skillLight() const { return lit; }
  int prtCount() const { return gauge; }
  void SetPrtCount(int value);
  void ClearPrt() { SetPrtCount(0); }
  bool prtFull() const { return gauge == GaugeSize(); }
  float comboSkillPrt() const { return GaugeSize() > 0 ? float(gauge) / float(GaugeSize()) : 0; }
  /// Adds what a cast of so many balls is worth.
  void UseActiveSkill(int multiple);

  bool CheckTrigger(Person* trigger, int multiple) const override;
  bool triggerEnbaledNow() const { return CheckTrigger(nullptr, 1); }
  /// Casts it and empties the gauge, even when the cast is refused.
  void TriggerSkill();

 private:
  using SkillTrigger::Init;
  using SkillTrigger::TriggerSkill;
  std::span<const int> Partners() const;
  int GaugeSize() const;
  void UpdateUseComboPersons();

  Battlefield3D& bf3D;
  int gauge = 0;
  bool lit = true;
};

}  // namespace game
