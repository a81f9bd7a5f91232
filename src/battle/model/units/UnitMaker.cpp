/*
 * Builds the `PersonModel` of a unit from a player's general record or an NPC row. Both ways find
 * the figure first, then set who the unit is, give it skills, and fill in the rates and the plain
 * numbers. The identity has to come before the skills, because quality and rebirth, which select
 * them, are read from the card or NPC. A unit that cannot be built or could not fight is logged
 * and returned as null, so callers must check.
 */
#include "battle/model/units/UnitMaker.h"

#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/base/Log.h"
#include "net/messages/Battle.pb.h"

namespace game {
namespace {

using GeneralRecord = ProtocolBuf::Generalinfo_Pb;

/// The share and the level of one rate, as a card with its record or an NPC row gives them.
struct RateSource {
  // Key of the basic share; the level of the same rate is written two keys further on.
  PersonAttriKeyWrite percent;
  float CardInfo::*cardShare;
  int32_t (GeneralRecord::*recordLevel)() const;
  float NpcInfo::*npcShare;
  int NpcInfo::*npcLevel;
};

std::span<const RateSource> RateSources() {
  using enum PersonAttriKeyWrite;
  using C = CardInfo;
  using R = GeneralRecord;
  using N = NpcInfo;
  // Static, so the returned span stays valid. Fields of one column share a type, so a swapped pair
  // would compile and silently give a unit the wrong rate.
  static constexpr RateSource all[] = {
      {AttackSpeedUpPercentBsc, &C::quickness, &R::quickness, &N::quickness, &N::quickness_lv},
      {HitPercentBsc, &C::hit, &R::hit, &N::hit, &N::hit_lv},
      {DodgePercentBsc, &C::dodge, &R::dodge, &N::dodge, &N::dodge_lv},
      {CriticalBlockPercentBsc, &C::critical_block, &R::critical_block, &N::critical_block,
       &N::critical_block_lv},
      {BlockPercentBsc, &C::block, &R::block, &N::block, &N::block_lv},
      {CritPercentBsc, &C::crit, &R::crit, &N::crit, &N::crit_lv},
      {CritAdditionPercentBsc, &C::crit_damage, &R::crit_damage, &N::crit_damage,
       &N::crit_damage_lv},
      {PhysicalResistanceBreakPercentBsc, &C::sunder, &R::sunder, &N::sunder, &N::suner_lv},
      {MagicResistanceBreakPercentBsc, &C::penetrate, &R::penetrate, &N::penetrate,
       &N::penetrate_lv},
      {SuckBloodPercentBsc, &C::atk_get_red, &R::atk_get_red, &N::atk_get_red, &N::atk_get_red_lv},
      {HealingPercentBsc, &C::cure, &R::cure, &N::cure, &N::cure_lv},
      {BeHealingAddPercentBsc, &C::heal, &R::heal, &N::heal, &N::heal_lv},
      {BeHealingSubPercentBsc, &C::deadly, &R::deadly, &N::deadly, &N::deadly_lv}};
  return all;
}

/// The plain numbers of a unit, whatever they come from.
struct BaseNumbers {
  // Both creators fill this by position, so a change in the order of fields must be made in their
  // lists too.
  int attack, damageType;
  float distance, interval, moveSpeed;
  int hpMax, hp, regeneration, mp;
  int resistance, reduction, magicResistance, magicReduction;
};

std::shared_ptr<PersonModel> ModelOfGeneral(Team team, const GeneralInfo* general) {
  // Null when the general is null or when his figure cannot be had.
  const GModelInfo* figure = general ? GModelInfoList::GetGModelInfo(general->model) : nullptr;
  if (!figure) return nullptr;
  auto model = std::make_shared<PersonModel>();
  model->team = team;
  model->generalInfo = general;
  model->gModelInfo = figure;
  return model;
}

// Returns null so that a creator can log and give up in one statement; `GiveSkills` uses only the
// logging.
std::shared_ptr<PersonModel> LeftOut(std::string_view what, int id, std::string_view why) {
  Log::Error(Format("the {0} {1} stays out of the battle: {2}", what, id, why));
  return nullptr;
}

/// Returns false for a unit that would stand without life, or never reach its foes.
bool SetBaseNumbers(PersonModel& model, const BaseNumbers& numbers) {
  using enum PersonAttriKeyWrite;
  model.SetPart(AttackDamageBsc, numbers.attack);
  model.attackDamageType = DamageType(numbers.damageType);
  model.attackDistance = numbers.distance;
  model.SetPart(AttackIntervalBsc, numbers.interval);
  // The maximum goes before the life, which would otherwise be clamped to 0.
  model.SetPart(HpMaxBsc, numbers.hpMax);
  model.SetHp(numbers.hp);
  model.SetPart(HpRegenerationBsc, numbers.regeneration);
  model.SetMoveSpeed(numbers.moveSpeed);
  model.SetMp(numbers.mp);
  model.SetPart(PhysicalResistanceBsc, numbers.resistance);
  model.SetPart(PhysicalDamageReductionBsc, numbers.reduction);
  model.SetPart(MagicResistanceBsc, numbers.magicResistance);
  model.SetPart(MagicDamageReductionBsc, numbers.magicReduction);
  // Life is read back after the clamp, so a unit with a maximum of 0 fails even if its source
  // gives it life. A reach of exactly 0 is accepted.
  return model.hp() > 0 && numbers.distance >= 0;
}

struct SkillAtLevel {
  int id = 0, level = 1;
  // False for a skill handed in from outside: the unit has it, but it cannot take the place of the
  // great or the ball skill.
  bool mayBeActive = true;
};

void GiveSkills(PersonModel& model, const std::vector<SkillAtLevel>& wanted) {
  std::vector<SkillRow> skills;
  SkillRow great, ball;
  for (const SkillAtLevel& one : wanted) {
    const SkillRow skill = SkillDetailInfoList::GetSkillDetailInfo(one.id, one.level);
    if (!skill) {
      LeftOut("skill", one.id, "it has no usable asset");
      // One unusable skill is left out without keeping the unit from the battle.
      continue;
    }
    skills.push_back(skill);
    // If several skills qualify, the last one in the list wins.
    if (one.mayBeActive && skill->isActive1()) great = skill;
    if (one.mayBeActive && skill->isActive2()) ball = skill;
  }
  model.SetSkills(std::move(skills), std::move(great), std::move(ball));
}

std::vector<SkillAtLevel> OwnSkills(const PersonModel& model) {
  std::vector<SkillAtLevel> skills;
  for (const int id :
       model.generalInfo->GetSkillByRebirthQuality(model.rebirth(), model.quality())) {
    skills.push_back({id});
  }
  return skills;
}

/// Returns his own skills and those of his weapon, each at its level; a stone may replace one.
std::vector<SkillAtLevel> SkillsOfRecord(const PersonModel& model, const GeneralRecord& record) {
  constexpr size_t kMostWeaponSkills = 16;
  std::vector<SkillAtLevel> skills = OwnSkills(model);
  std::map<int, int> weaponLevels, levels;
  const auto addWeaponSkill = [&](int id, int level) {
    // Each id enters once, with the level it was first given. After 16 different ids, further ones
    // are ignored.
    if (weaponLevels.size() < kMostWeaponSkills && weaponLevels.emplace(id, level).second) {
      skills.push_back({id});
    }
  };
  if (const auto& weapon = record.weaponinfo(); weapon.weapon_id() != 0) {
    for (const TextParts& entry : TextParts::Entries(weapon.skill_info(), '|', ':', 3)) {
      // The second field is the skill and the third its level: "0:205:3|0:206:0" adds 205 at level
      // 3 and skips 206.
      if (entry.Int(2) > 0) addWeaponSkill(entry.Int(1), entry.Int(2));
    }
    if (weapon.exclusively_skill() > 0) addWeaponSkill(weapon.exclusively_skill(), 1);
  }
  if (record.skill_lv().find(':') != std::string::npos) {
    for (const TextParts& entry : TextParts::Entries(record.skill_lv(), '|', ':', 2)) {
      // If an id is listed twice, the later level replaces the earlier one.
      levels[entry.Int(0)] = entry.Int(1);
    }
  }
  const TextParts stone(record.stone_skill(), ':');
  for (SkillAtLevel& skill : skills) {
    // The order of these three steps matters. With level 4 for skill 11 and a stone "11:12", the
    // level is looked up under 11, then the id becomes 12 and keeps level 4. If the weapon lists
    // 12 at level 2, that level wins.
    if (levels.contains(skill.id)) skill.level = levels[skill.id];
    if (stone.IsInt(1) && stone.Int(0) == skill.id) skill.id = stone.Int(1);
    if (weaponLevels.contains(skill.id)) skill.level = weaponLevels[skill.id];
  }
  return skills;
}

}  // namespace

std::shared_ptr<PersonModel> CreatePersonModel(Team team, const GeneralRecord& record,
                                               bool isLeader) {
  // 0 stands for no additional skill.
  return CreateMilitaryPersonModel(team, record, isLeader, 0);
}

std::shared_ptr<PersonModel> CreateMilitaryPersonModel(Team team, const GeneralRecord& record,
                                                       bool isLeader, int propSkill) {
  constexpr float kParts = 10000;
  const CardInfo* card = CardInfoList::GetCardInfoById(record.c_id());
  const auto model = ModelOfGeneral(team, card ? card->generalInfo() : nullptr);
  if (!model) return LeftOut("card", record.c_id(), "it, its general or his model is unknown");
  // The model keeps plain pointers to the card and its general, so both must outlive it.
  model->cardInfo = card;
  model->isLeader = isLeader;
  model->cardIndex = record.id();
  model->lv = record.lv();
  model->skin = record.shape();

  std::vector<SkillAtLevel> skills = SkillsOfRecord(*model, record);
  // Added after the record was evaluated, so stone, weapon and listed levels do not touch it and
  // it stays at level 1.
  if (propSkill != 0) skills.push_back({.id = propSkill, .mayBeActive = false});
  GiveSkills(*model, skills);

  for (const RateSource& rate : RateSources()) {
    // The share comes from the card, the level from this general's own record.
    model->SetPart(rate.percent, card->*rate.cardShare);
    model->SetPart(rate.percent + 2, (record.*rate.recordLevel)());
  }
  // The record holds reach, interval and speed as whole numbers: 15000 becomes 1.5. It also
  // carries the current life apart from the maximum, so a general may enter wounded.
  const bool canFight = SetBaseNumbers(
      *model, {record.atk(), card->atk_type, float(record.atk_distance()) / kParts,
               float(record.atk_speed()) / kParts, float(record.move()) / kParts, record.max_red(),
               record.red(), record.reply_red(), record.blue(), record.def(), record.less_damage(),
               record.m_def(), record.m_less_damage()});
  return canFight ? model : LeftOut("card", record.c_id(), "it has no life or no reach");
}

std::shared_ptr<PersonModel> CreatePersonModel(Team team, const NpcInfo& npcInfo) {
  return CreateMilitaryPersonModel(team, npcInfo, 0);
}

std::shared_ptr<PersonModel> CreateMilitaryPersonModel(Team team, const NpcInfo& npc, int skillid) {
  const auto model = ModelOfGeneral(team, GeneralInfoList::GetGeneralInfoById(npc.g_id));
  if (!model) return LeftOut("NPC", npc.id, "its general or his model is unknown");
  // Only the address is kept, so the row must live as long as the model.
  model->npcInfo = &npc;
  model->lv = npc.lv;

  std::vector<SkillAtLevel> skills = OwnSkills(*model);
  // Goes in front of the NPC's own skills, whereas a general's additional skill goes to the end.
  if (skillid != 0) skills.insert(skills.begin(), {.id = skillid, .mayBeActive = false});
  GiveSkills(*model, skills);

  for (const RateSource& rate : RateSources()) {
    model->SetPart(rate.percent, npc.*rate.npcShare);
    model->SetPart(rate.percent + 2, npc.*rate.npcLevel);
  }
  // `red` serves as both maximum and current life, so an NPC starts unhurt, with no regeneration.
  // The fractions were already scaled when the row was parsed.
  const bool canFight = SetBaseNumbers(
      *model, {npc.atk, npc.atk_type, npc.atk_distance, npc.atk_speed, npc.move, npc.red, npc.red,
               0, npc.blue, npc.def, npc.less_damage, npc.m_def, npc.m_less_damage});
  return canFight ? model : LeftOut("NPC", npc.id, "it has no life or no reach");
}

void SortPersonModelByDistance(PersonModels& models) {
  // Shortest reach first, then the lower general id: (2, 7), (2, 3), (1, 9) become (1, 9), (2, 3),
  // (2, 7). Equal pairs keep their order. Each entry must be a model with its `generalInfo` set.
  std::ranges::stable_sort(models, {}, [](const std::shared_ptr<PersonModel>& model) {
    return std::pair(model->attackDistance, model->generalInfo->id);
  });
}

}  // namespace game
