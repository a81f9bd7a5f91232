/*
 * Answers questions about a skill that has been read, and loads skills by id. `GetSkillDetailInfo`
 * fetches the XML asset and hands it to `Parse`; the lookups then search the resulting rows.
 * Nothing is cached except the skill's table row.
 */
#include "battle/model/skills/SkillDetailInfo.h"

#include "app/assets/AssetMgr.h"
#include "app/log/Debugger.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {

std::string AffectInfo::ToString() const {
  std::string text = "executeId ={" + std::to_string(executeId) + "}args={";
  for (const std::string& arg : executeArgs) text += arg + ",";
  return text + "}";
}

std::string SkillExeInfo::GetComboGeneralRiseName(int gid) const {
  const auto partner = std::ranges::find(comboGenerals, gid, &ComboGeneral::gid);
  return partner == comboGenerals.end() ? "" : partner->riseName;
}

bool BuffInfo::Same(const BuffInfo& other) const {
  // The test for 0 keeps two buffs without a family from matching. Ids 11 and 12 with `originalId`
  // 10 match each other and buff 10.
  return id == other.id || originalId == other.id || other.originalId == id ||
         (originalId != 0 && originalId == other.originalId);
}

const SkillExeInfo* SkillDetailInfo::ExeInfo(int multiple) const {
  if (multiple < 1 || multiple > kMultiples) return nullptr;
  const auto& row = exeInfos[size_t(multiple - 1)];
  // Points into this skill, so it is valid only while the skill lives.
  return row ? &*row : nullptr;
}

const SkillInfo* SkillDetailInfo::skillInfo() const {
  // The optional also remembers a null result, so a skill without a table row is looked up once.
  if (!tableRow) tableRow = SkillInfoList::GetSkillInfoById(id);
  return *tableRow;
}

bool SkillDetailInfo::isActive1() const {
  return skillInfo() && skillInfo()->use_type == SkillType::Active1;
}
bool SkillDetailInfo::isActive2() const {
  return skillInfo() && skillInfo()->use_type == SkillType::Active2;
}

BuffRow SkillDetailInfo::GetBuffInfo(int buffId) const {
  const auto buff = std::ranges::find(buffInfos, buffId, &BuffInfo::id);
  if (buff != buffInfos.end()) return *buff;
  Debugger::LogError(Format("技能{0}中未找到Buff {1}", id, buffId));
  return nullptr;
}

std::shared_ptr<BuffInfo> SkillDetailInfo::GetNewBuffInfo(int buffId) const {
  const BuffRow buff = GetBuffInfo(buffId);
  return buff ? std::make_shared<BuffInfo>(*buff) : nullptr;
}

std::shared_ptr<SkillDetailInfo> SkillDetailInfoList::GetSkillDetailInfo(int skillId, int skillLv) {
  const auto asset =
      Service<AssetMgr>().CreateXMLDocument(AssetType::SkillDetailInfo, std::to_string(skillId));
  return asset ? SkillDetailInfo::Parse(*asset, skillLv) : nullptr;
}

}  // namespace game
