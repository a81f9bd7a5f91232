#pragma once
#include <vector>

namespace game {

/// The numbers that tune every battle, read once from the two settings tables. A setting that is
/// missing is logged and counts as 0.
struct BattleConstants {
  static BattleConstants& Get();
  BattleConstants();

  // --- Damage and healing

  float NormalCureK = 0;          // what a healer's normal attack heals, in times his attack
  float HealAttackHpPrt = 0;      // he heals an ally whose life is below this share
  float ArmorK = 0, ResistK = 0;  // the resistance that halves the damage
  float BasicCirtDmgMultiPwr = 0, BasicBlockDmgMultiPwr = 0;

  // The level of each rate that adds one half to it; critical damage adds a whole.
  float HasteLvK = 0, DodgeLvK = 0, CritLvK = 0, CritDmgLvK = 0, HitLvK = 0, BlockLvK = 0;
  float PenetrationLvK = 0, SunderLvK = 0, SuckBloodLvK = 0, CureLvK = 0, HealLvK = 0;
  float MortalLvK = 0, CriticalBlockLvK = 0;

  // A stage above the player's level weakens his side and strengthens the other.
  int LvRepressInterval = 0;
  float LvRepressK = 0, LvRepressMaxValue = 0, LvRepressMultiple = 0;

  // --- Stars: the most deaths, and seconds a wave, for three and for two

  int StarLimitDie3 = 0, StarLimitDie2 = 0, StarLimitTime3 = 0, StarLimitTime2 = 0;

  // --- Skill balls

  static constexpr int skillPoolLength = 9;  // the most balls in a row
  static constexpr int kInitialBalls = 5;

  /// The first balls that a leader of at least this rebirth and quality brings.
  struct LeaderInitSkill {
    int rebirth = 0, quality = 0, skill1Count = 0, skill2Count = 0;
  };
  struct InitSkillCount {
    int count1 = 0, count2 = 0, countRandom = kInitialBalls;
    friend bool operator==(const InitSkillCount&, const InitSkillCount&) = default;
  };

  std::vector<int> skillMultipleAddMp;  // by the number of balls; has the entries 0 to 3 at least
  float skillLaunchInterval = 0, skillLaunchMax = 0, leaderWeightForSkillLaunch = 0;
  std::vector<LeaderInitSkill> leaderInitSkills;  // the highest first
  int convertCreateSpend = 0, convertAdd = 0;
  float convertCreateReduce = 0;
  float priorityTime = 0;  // seconds for which the slower side may use no balls

  /// How many of the first balls carry the leader's first, his second, and anybody's skill.
  InitSkillCount SetInitSkillCount(int rebirth, int quality) const;

  // --- Combos, the goddess, speed

  float combo_keep_time = 0;
  std::vector<int> ComboTitle;
  int goddessMpSkill1 = 0;
  std::vector<int> goddessMpSkill2;
  int goddessExeMp = 0, goddessMaxMp = 0, goddessExeTimes = 0;
  std::vector<float> playerSpeed;  // the time scale of each speed step; has three entries at least
};

}  // namespace game
