/*
 * Stages a practice fight around one skill from the tables. The constructor looks the skill up,
 * adds four foes and then the casting side, and aims both sides at each other's front unit. A
 * combo skill is also registered with the controller of its side. Cast then sends the same skill
 * from the first own unit at the first foe.
 */
#include "battle/practice/SkillTrial.h"

#include "battle/control/TeamController.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

constexpr int kTrialQuality = 12;  // the last before the rebirth, with all talents

/// The caster first; the skill of a goddess, weapon or prop is cast by anybody.
std::vector<int> GeneralsOf(const SkillInfo& skill) {
  constexpr int kAnybody = 41, kArcher = 83, kHealer = 85;
  std::vector<int> generals = skill.need_general;
  // The owner is the skill id without its last two digits: 8301 belongs to 83, if that general is
  // listed. The archer and healer are added without a check for duplicates, so this side becomes
  // 83, 83, 85. A ComboActive skill starts from the generals it needs instead.
  if (skill.use_type != SkillType::ComboActive) {
    const auto all = GeneralInfoList::GetAllList();
    const bool isOwned = std::ranges::count(all, skill.id / 100, &GeneralInfo::id) > 0;
    generals = {isOwned ? skill.id / 100 : kAnybody};
  }
  generals.insert(generals.end(), {kArcher, kHealer});
  return generals;
}

}  // namespace

SkillTrial::SkillTrial(int skillId, Team side, Ref<Object> hud)
    : fight(hud), skill(SkillDetailInfoList::GetSkillDetailInfo(skillId, 1)), side(side) {
  constexpr float kFront = 1.1f, kApart = 0.95f;
  if (!skill || !skill->skillInfo()) throw std::invalid_argument(Format("no skill {0}", skillId));
  // The defenders' auto battle would keep the caster busy with balls from the start.
  fight.battle().GetTeamController(Team::Defend)->SetAuto(false);
  const Team other = side == Team::Attack ? Team::Defend : Team::Attack;
  for (const int general : {81, 82, 83, 84}) {
    // The list's own size sets the spacing: the foes stand at 1.1, 2.05, 3 and 3.95 from the
    // middle.
    const float distance = kFront + kApart * float(foes.size());
    foes.push_back(&fight.Add(other, General(general, distance, false)));
  }
  for (const int general : GeneralsOf(*skill->skillInfo())) {
    const float distance = -kFront - kApart * float(own.size());
    // `own` is empty just for the first unit, so the caster alone is given skills.
    own.push_back(&fight.Add(side, General(general, distance, own.empty())));
  }
  for (Person* unit : own) unit->SetAttackTarget(foes.front());
  for (Person* unit : foes) unit->SetAttackTarget(own.front());
  if (!skill->isCombo()) return;
  const auto combo = std::make_shared<SkillTriggerCombo>(fight.battle(), *skill);
  combo->Init(side);
  fight.battle().GetTeamController(side)->comboSkillList.push_back(combo);
}

Dummy SkillTrial::General(int general, float distance, bool hasSkills) const {
  constexpr float kMiddle = PlayerDef::BATTLE_CAMERA_WIDTH / 2;
  // A positive distance points to the foes' half, so the picture is mirrored when the skill's side
  // defends.
  Dummy dummy{.x = side == Team::Attack ? kMiddle + distance : kMiddle - distance,
              .hp = 6000,
              .hpMax = 10000,
              .general = general,
              .quality = kTrialQuality};
  if (!hasSkills) return dummy;
  const GeneralInfo& info = *GeneralInfoList::GetGeneralInfoById(general);
  for (const int id : info.GetSkillByRebirthQuality(0, kTrialQuality)) {
    // The tried skill is reused rather than looked up again, so the caster's list and Cast refer
    // to the same object. Skills without a row are left out.
    const SkillRow row = id == skill->id ? skill : SkillDetailInfoList::GetSkillDetailInfo(id, 1);
    if (row) dummy.skills.push_back(row);
  }
  return dummy;
}

bool SkillTrial::Cast(int multiple) { return fight.Cast(caster(), skill, multiple, foes.front()); }

}  // namespace game
