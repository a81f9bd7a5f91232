#pragma once
#include "app/Toolkit.h"
#include "net/Messages.h"
#include "ui/model/SceneType.h"

namespace game {

/// What a band of a boss's damage ranking is given.
struct BossBattleRankRewardInfo {
  static constexpr TableSpec spec{.name = "boss_rank_reward"};
  enum Type { WorldBoss = 1, GuildBoss = 2 };

  int start = 0, end = 0;  // the best and the worst rank
  Type type = WorldBoss;
  Items rewardList;

  void Parse(Columns& row) {
    row("start", start);
    row("end", end);
    row("type", type);
    row.Optional("reward", rewardList);
  }
};

struct BossBattleRankRewardInfoList {
  static auto GetBossBattleRankRewardList(BossBattleRankRewardInfo::Type type) {
    return Where(&BossBattleRankRewardInfo::type, type);
  }

  static std::optional<BossBattleRankRewardInfo> GetBossBattleRankRewardInfoById(int rank) {
    for (const BossBattleRankRewardInfo& band : All<BossBattleRankRewardInfo>()) {
      if (band.start <= rank && rank <= band.end) return band;
    }
    return {};
  }
};

/// The news of the world boss.
class BossBattleModel final : public BaseModel {
 public:
  Event<const Resgetuserbossinfo_Pb&> updateUserBossInfo;
  Event<const Resgetbossinfo_Pb&> updateBossInfo;
  Event<const Resbossinspire_Pb&> updateInspire;
  Event<const Resbossbuynumneedgold_Pb&> updateBattleBuyNewGold;
  Event<> updateBattleTimes;  // a fight has used up an attempt

  float addDamage = 0;  // what inspiration adds, as a share of 1
  void SetAddDamage(float percent) { addDamage = percent / 100; }

  void UpdateBattleTimes() {
    if (CurrentScene() == SceneType::SceneBossBattle) updateBattleTimes.Raise();
  }
};

/// How often the player has been inspired today, and how often he may be.
struct Inspirations {
  /// All in percent of damage: what he has, one step, the limit, and what his VIP level adds to it.
  Inspirations(int bonus, int step, int highest, int vipBonus)
      : made(step > 0 ? bonus / step : 0),
        limit(step > 0 ? float(vipBonus) / float(step) + float(highest / step) : 0) {}

  bool AreUsedUp() const { return limit <= float(made); }
  std::string Written() const { return Format("{0}/{1}", made, NumberText(limit)); }

  int made;
  float limit;
};

}  // namespace game
