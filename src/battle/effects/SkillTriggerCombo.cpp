/*
 * Keeps the state of a team's combo skill: who takes part, whether it is lit and how full its
 * gauge is. Init gathers the partners and listens to them; deaths and revivals recompute the
 * light, and their isActive2 casts fill the gauge. CheckTrigger needs both, and TriggerSkill casts
 * through the first participant.
 */
#include "battle/effects/SkillTriggerCombo.h"

#include "battle/control/TeamController.h"
#include "battle/model/BattleConstants.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {

SkillTriggerCombo::SkillTriggerCombo(Battlefield3D& bf3D, const SkillDetailInfo& skill)
    : SkillTrigger(nullptr, skill), bf3D(bf3D) {}

SkillTriggerCombo* SkillTriggerCombo::Of(const Person& unit, int skillId) {
  const TeamController* controller = unit.battle.GetTeamController(unit.team());
  return controller ? controller->GetComboSkill(skillId) : nullptr;
}

std::span<const int> SkillTriggerCombo::Partners() const {
  const SkillInfo* row = skillDetailInfo->skillInfo();
  return row ? row->need_general : std::span<const int>();
}

int SkillTriggerCombo::GaugeSize() const {
  const SkillInfo* row = skillDetailInfo->skillInfo();
  // Without a row the size is 0 and an empty gauge counts as full, but CheckTrigger still refuses,
  // as there are no partners.
  return row ? row->need_blue : 0;
}

void SkillTriggerCombo::Init(Team side) {
  team = side;
  // Going through the row's partners first puts comboPersons in the row's order, which decides who
  // casts.
  for (const int general : Partners()) {
    for (Person* unit : bf3D.TeamOf(team)) {
      if (unit->personModel.generalInfo->id != general) continue;
      comboPersons.push_back(unit);
      On(unit->PersonEvent.DieEnd, [this] { UpdateUseComboPersons(); });
      On(unit->PersonEvent.Revive, [this] { UpdateUseComboPersons(); });
      On(unit->PersonEvent.ExecuteSkillStart,
         [this](const SkillDetailInfo& skill, int multiple, Person*) {
           if (skill.isActive2()) UseActiveSkill(multiple);
         });
    }
  }
  UpdateUseComboPersons();
}

void SkillTriggerCombo::UpdateUseComboPersons() {
  useComboPersons = comboPersons;
  std::erase_if(useComboPersons, [](const Person* unit) { return unit->dead(); });
  const auto helper = std::ranges::find_if(
      useComboPersons, [](const Person* unit) { return unit->personModel.isHelper; });
  // A helper gives way only when there are units to spare: with three partners and four standing,
  // one helper drops out; with three standing, he counts.
  if (useComboPersons.size() > Partners().size() && helper != useComboPersons.end()) {
    useComboPersons.erase(helper);
  }
  const bool enough = useComboPersons.size() >= Partners().size();
  // The light starts as true, so the first update raises the event only if too few stand.
  if (std::exchange(lit, enough) != enough) comboLightChange.Raise(*this);
}

void SkillTriggerCombo::SetPrtCount(int value) {
  value = std::min(value, GaugeSize());
  if (std::exchange(gauge, value) != value) comboPrtChange.Raise(*this);
}

void SkillTriggerCombo::UseActiveSkill(int multiple) {
  const std::vector<int>& worth = BattleConstants::Get().skillMultipleAddMp;
  // A negative multiple turns into a huge index and, like one past the table's end, adds nothing.
  if (size_t(multiple) < worth.size()) SetPrtCount(gauge + worth[size_t(multiple)]);
}

bool SkillTriggerCombo::CheckTrigger(Person*, int) const {
  if (!lit || !prtFull() || useComboPersons.empty()) return false;
  const Person& caster = *useComboPersons.front();
  const SkillDetailInfo* skill = Appointed(caster);
  return skill && caster.personSkill.CheckTrigger(*skill);
}

void SkillTriggerCombo::TriggerSkill() {
  if (!useComboPersons.empty()) TriggerSkill(*useComboPersons.front(), useComboPersons.front(), 1);
  ClearPrt();
}

}  // namespace game
