#include "battle/model/BattleConstants.h"

#include "app/tables/Settings.h"
#include "app/text/TextParts.h"
#include "engine/objects/Engine.h"

namespace game {

BattleConstants& BattleConstants::Get() { return engine::Service<BattleConstants>(); }

BattleConstants::BattleConstants() {
  const std::pair<const char*, float&> shared[] = {
      {"NormalCureK", NormalCureK},
      {"ArmorK", ArmorK},
      {"ResistK", ResistK},
      {"HasteLvK", HasteLvK},
      {"DodgeLvK", DodgeLvK},
      {"CritLvK", CritLvK},
      {"CritDmgLvK", CritDmgLvK},
      {"HitLvK", HitLvK},
      {"BlockLvK", BlockLvK},
      {"PenetrationLvK", PenetrationLvK},
      {"SunderLvK", SunderLvK},
      {"SuckBloodLvK", SuckBloodLvK},
      {"CureLvK", CureLvK},
      {"HealLvK", HealLvK},
      {"MortalLvK", MortalLvK},
      {"CriticalBlockLvK", CriticalBlockLvK},
      {"BasicCirtDmgMultiPwr", BasicCirtDmgMultiPwr},
      {"BasicBlockDmgMultiPwr", BasicBlockDmgMultiPwr},
      {"LvRepressK", LvRepressK},
      {"LvRepressMaxValue", LvRepressMaxValue},
      {"LvRepressMultiple", LvRepressMultiple},
      {"skillLaunchInterval", skillLaunchInterval},
      {"leaderWeightForSkillLaunch", leaderWeightForSkillLaunch},
      {"combo_keep_time", combo_keep_time}};
  for (const auto& [name, value] : shared) value = DBConfig::GetFloat(name);
  LvRepressInterval = DBConfig::GetInt("LvRepressInterval");

  skillMultipleAddMp = ParseInts(DBConfig::GetString("skillMultipleAddMp"));
  skillMultipleAddMp.insert(skillMultipleAddMp.begin(), 0);
  if (skillMultipleAddMp.size() < 4) skillMultipleAddMp.resize(4);

  const TextParts stars(ClientConfig::GetString("StarLimit"), '|');
  StarLimitDie3 = stars.Int(0);
  StarLimitDie2 = stars.Int(1);
  StarLimitTime3 = stars.Int(2);
  StarLimitTime2 = stars.Int(3);

  for (const TextParts& row :
       TextParts::Entries(ClientConfig::GetString("leaderInitSkill"), ':', '|', 4)) {
    leaderInitSkills.push_back({row.Int(0), row.Int(1), row.Int(2), row.Int(3)});
  }

  HealAttackHpPrt = ClientConfig::GetFloat("HealAttackHpPrt");
  skillLaunchMax = ClientConfig::GetFloat("skillLaunchMax");
  priorityTime = ClientConfig::GetFloat("priorityTime");
  ComboTitle = ParseInts(ClientConfig::GetString("comboTitle"));
  goddessMpSkill1 = ClientConfig::GetInt("goddessMpSkill1");
  goddessMpSkill2 = ParseInts(ClientConfig::GetString("goddessMpSkill2"));
  goddessExeMp = ClientConfig::GetInt("goddessExeMp");
  goddessMaxMp = ClientConfig::GetInt("goddessMaxMp");
  goddessExeTimes = ClientConfig::GetInt("goddessExeTimes");
  convertCreateSpend = ClientConfig::GetInt("convertCreateSpend");
  convertCreateReduce = ClientConfig::GetFloat("convertCreateReduce");
  convertAdd = ClientConfig::GetInt("convertAdd");

  const TextParts speeds(ClientConfig::GetString("PlayerSpeed"), '|');
  for (int step = 0; step < std::max(speeds.Count(), 3); ++step) {
    playerSpeed.push_back(speeds.Float(step) > 0 ? speeds.Float(step) : 1);
  }
}

BattleConstants::InitSkillCount BattleConstants::SetInitSkillCount(int rebirth, int quality) const {
  for (const LeaderInitSkill& row : leaderInitSkills) {
    if (std::pair(row.rebirth, row.quality) > std::pair(rebirth, quality)) continue;
    return {row.skill1Count, row.skill2Count, kInitialBalls - row.skill1Count - row.skill2Count};
  }
  return {};
}

}  // namespace game
