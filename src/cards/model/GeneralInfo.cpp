#include "cards/model/GeneralInfo.h"

#include <limits>

namespace game {

void GeneralInfo::Parse(Columns& row) {
  row("id", id);
  row("name", name);
  row.Optional("pic", pic);
  row.Optional("model", model);
  row("desc", desc);
  row("chapter", chapter);
  row("gender", gender);
  row("country", country);
  row("profession", profession);
  row("atk_type", species);
  std::string skills;
  row("skill", skills);
  for (const TextParts& skill : TextParts::Entries(skills, '|', ':', 3)) {
    skillConditions.push_back({skill.Int(0), skill.Int(1), skill.Int(2)});
  }
  row("equipment", equipment);
  row("q_list", q_list);
  int handbook = 0;
  row("is_handbook", handbook);
  isShowBook = static_cast<uint8_t>(handbook);
  row("shape", skins);
  row("in_skill", in_skill);
  row("all_general_friend", all_general_friend);
  row.Optional("rare_id", rare);
  row("priority_value", pValue);
  row("add_priority", pAdd);
  row("add_priority_prop", pProp, ':');
  row("priority_use_num", pAddnum);
}

std::vector<SkillCondition> GeneralInfo::GetSkillConditionsByRebirthQuality(int rebirth,
                                                                            int quality) const {
  std::vector<SkillCondition> found;
  std::ranges::copy_if(skillConditions, std::back_inserter(found), [&](const SkillCondition& one) {
    return one.rebirth == rebirth && one.quality <= quality;
  });
  return found;
}

std::vector<SkillCondition> GeneralInfo::GetSkillConditionsByRebirth(int rebirth) const {
  return GetSkillConditionsByRebirthQuality(rebirth, std::numeric_limits<int>::max());
}

std::vector<int> GeneralInfo::GetSkillByRebirthQuality(int rebirth, int quality) const {
  std::vector<int> ids;
  for (const SkillCondition& one : GetSkillConditionsByRebirthQuality(rebirth, quality)) {
    ids.push_back(one.skillId);
  }
  return ids;
}

std::vector<int> GeneralInfo::GetSkillByRebirth(int rebirth) const {
  return GetSkillByRebirthQuality(rebirth, std::numeric_limits<int>::max());
}

const GeneralInfo* GeneralInfoList::GetGeneralInfoById(int id) {
  const GeneralInfo* general = Find<GeneralInfo>(id);
  if (!general) Debugger::LogError(Format("根据ID={0}找不到对应的武将数据", id));
  return general;
}

std::vector<const GeneralInfo*> GeneralInfoList::GetHandbookList() {
  auto generals = GetAllList();
  std::erase_if(generals, [](const GeneralInfo* one) { return one->isShowBook == 0; });
  return generals;
}

}  // namespace game
