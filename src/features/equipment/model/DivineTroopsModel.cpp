#include "features/equipment/model/DivineTroopsModel.h"

#include "app/Toolkit.h"
#include "features/equipment/model/WeaponRules.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

/// The server sends no news of souls, so the client counts along.
void SpendSoulsOf(std::string_view cost) {
  const Items items = ParseItems(cost, SkipBroken);
  const auto souls = std::ranges::find(items, ItemType::GeneralSoul, &ItemData::type);
  if (souls != items.end()) GetModel<UserModel>().general_return -= souls->num;
}

/// Rewrites the levels of "position:skill:level:cap|...".
std::string WithWeaponSkillLevels(std::string_view skills,
                                  const std::function<int(int pos, int lv)>& level) {
  std::string text;
  for (const TextParts& skill : TextParts::Entries(skills)) {
    text += Format("{0}{1}:{2}:{3}:{4}", text.empty() ? "" : "|", skill.Text(0), skill.Text(1),
                   level(skill.Int(0), skill.Int(2)), skill.Text(3));
  }
  return text;
}

}  // namespace

const DivineTroopsModel::Weapon* DivineTroopsModel::GetCDivineTroopsById(int weapon) const {
  const auto found = std::ranges::find(allWeaponinfoList, weapon, &Weapon::weapon_id);
  return found == allWeaponinfoList.end() ? nullptr : &*found;
}

const DivineTroopsModel::Weapon* DivineTroopsModel::GetDivineTroopsById(int wearerRecord) const {
  const auto found = std::ranges::find(allWeaponinfoList, wearerRecord, &Weapon::record_id);
  return found == allWeaponinfoList.end() ? nullptr : &*found;
}

std::string DivineTroopsModel::nowSaveQuenching(int weapon) const {
  return washes.contains(weapon) ? washes.at(weapon) : "";
}

void DivineTroopsModel::UpdateResgetweaponinfo(const ProtocolBuf::Resgetweaponinfo_Pb& reply) {
  allWeaponinfoList.assign(reply.getweaponinfo().begin(), reply.getweaponinfo().end());
  Resgetweaponinfo.Raise();
}

void DivineTroopsModel::UpdateReqactivateweapon(int weapon) {
  if (const auto row = WeaponInfoPropInfoList::GetInfo(weapon)) SpendSoulsOf(row->activate_need);
  Reqactivateweapon.Raise();
}

void DivineTroopsModel::UpdateReqcultivateweapon(const ProtocolBuf::Cultivateweapon& now, int pos) {
  Weapon* owned = Owned(now.weapon_id());
  if (!owned) return;
  const auto before = PositionsOf(owned->cultivate());
  if (pos >= 1 && pos <= std::ssize(before)) SpendSoulsOf(before[size_t(pos - 1)].next_need);
  owned->set_skill_info(now.skill_info());
  owned->set_cultivate(now.cultivate());
  owned->set_lv(now.lv());
  owned->set_skill_point(now.skill_point());
  owned->set_exclusively_skill(now.exclusively_skill());
  owned->set_record_id(now.record_id());
  Reqcultivateweapon.Raise(now.weapon_id(), pos);
}

void DivineTroopsModel::UpdateReqcultivateweaponSkill(int weapon, int pos) {
  Weapon* owned = Owned(weapon);
  if (!owned) return;
  owned->set_skill_info(WithWeaponSkillLevels(owned->skill_info(),
                                              [pos](int at, int lv) { return lv + (at == pos); }));
  owned->set_skill_point(owned->skill_point() - 1);
  ReqcultivateweaponSkill.Raise(weapon, pos);
}

void DivineTroopsModel::UpdateResrecastweapon(int weapon, int skillPoints) {
  Weapon* owned = Owned(weapon);
  if (!owned) return;
  owned->set_skill_info(WithWeaponSkillLevels(owned->skill_info(), [](int, int) { return 0; }));
  owned->set_skill_point(skillPoints);
  Resrecastweapon.Raise();
}

void DivineTroopsModel::UpdateReqwearweapon(int weapon, int wearerRecord) {
  Weapon* owned = Owned(weapon);
  if (!owned) return;
  for (Weapon& other : allWeaponinfoList) {
    if (other.record_id() == wearerRecord) other.set_record_id(0);
  }
  owned->set_record_id(wearerRecord);
  Reqwearweapon.Raise();
}

void DivineTroopsModel::UpdateResquenchingweapon(int weapon,
                                                 const ProtocolBuf::Resquenchingweapon_Pb& reply) {
  Weapon* owned = Owned(weapon);
  if (!owned) return;
  owned->set_quenching_value(reply.quenching_value());
  owned->set_quenching_exp(reply.exp());
  Resquenchingweapon.Raise();
}

void DivineTroopsModel::UpdateReswashweapon(int weapon, const std::string& values) {
  if (!Owned(weapon)) return;
  washes[weapon] = values;
  Reswashweapon.Raise();
}

void DivineTroopsModel::UpdateResconfirmwashweapon(int weapon, WashChoice choice) {
  Weapon* owned = Owned(weapon);
  if (!owned) return;
  const std::string washed = std::exchange(washes[weapon], "");
  if (choice != WashChoice::KeepOld && !washed.empty()) owned->set_quenching_value(washed);
  Resconfirmwashweapon.Raise();
}

}  // namespace game
