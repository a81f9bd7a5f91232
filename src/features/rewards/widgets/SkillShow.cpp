#include "features/rewards/widgets/SkillShow.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardTexts.h"
#include "cards/model/skills/SkillTextFormula.h"

namespace game {
namespace {

constexpr int kBoxMargins = 65;
constexpr float kBoxAboveIcon = 66;

/// Returns null if the general has no card.
const CardInfo* BestCardOf(const GeneralInfo& general) {
  const std::vector<int> qualities = ParseInts(general.q_list);
  return qualities.empty() ? nullptr : Find<CardInfo>(general.id * 1000 + qualities.back());
}

std::string KindOfSkill(SkillType type) {
  if (type == SkillType::Active1) return Text(kGreatSkillWord);
  if (type == SkillType::Active2) return Text(kBallSkillWord);
  return type == SkillType::Passive ? Text(kTalentWord) : "";
}

}  // namespace

SkillShow::SkillShow(PartOwner* screen, const std::string& path)
    : icons(screen, path + "/SkillList"),
      box(screen, path + "/skillDescPanel"),
      skillName(screen, path + "/skillDescPanel/skillName"),
      skillType(screen, path + "/skillDescPanel/skillType"),
      skillDesc(screen, path + "/skillDescPanel/skillDesc") {}

void SkillShow::Show(const GeneralInfo& general, int skillLevel) {
  std::vector<const SkillInfo*> skills;
  for (const int id : general.GetSkillByRebirth(0)) {
    if (const SkillInfo* skill = SkillInfoList::GetSkillInfoById(id)) skills.push_back(skill);
  }
  const CardInfo* card = BestCardOf(general);
  icons.Show(skills, [&](SkillIcon& cell, const SkillInfo* skill) {
    Object& object = cell.GetObject();
    object.SetName(std::to_string(skill->id));
    ResourceMgr::SetUISprite(cell.icon, ResourceType::IconSkill, skill->pic);
    cell.frame->SetSpriteName(skill->use_type == SkillType::Active1 ? "bg_tx_m_5" : "bg_tx_m_7");
    PointerEvents::Of(object).onPress = [=, this, &object](bool isHeld) {
      box->GetObject().SetActive(isHeld);
      if (isHeld) Describe(*skill, card, skillLevel, object);
    };
  });
}

/// The box grows upwards from above the icon.
void SkillShow::Describe(const SkillInfo& skill, const CardInfo* card, int level,
                         const Object& icon) {
  skillName->SetText(skill.name);
  skillType->SetText(KindOfSkill(skill.use_type));
  skillDesc->SetText(card ? SkillTextFormula(*card).ReplaceSkillString(skill.desc, level)
                          : skill.desc);
  box->SetHeight(skillDesc->Height() + kBoxMargins);

  Object& object = box->GetObject();
  Vector3 place = object.Position();
  place.y = object.Parent()->ToLocal(icon.WorldPosition()).y + kBoxAboveIcon + float(box->Height());
  object.SetPosition(place);
}

}  // namespace game
