// Units whose skills only work through one another.
#include "battle/practice/SkillTrial.h"
#include "support/FightTest.h"

namespace game {

using Interplay = BattleTest;

// The guards do not come with the cast: the team is unchanged after 5 seconds and has grown by two
// at 6.9.
TEST_F(Interplay, MengHuoCallsHisGuardsWhenThePoisonWearsOff) {
  SkillTrial trial(2601, Team::Defend);
  const Persons& team = trial.fight.battle().defenders;
  const size_t before = team.size();
  trial.Cast(1);
  trial.fight.Advance(5);
  EXPECT_EQ(team.size(), before);
  trial.fight.Advance(1.9f);
  EXPECT_EQ(team.size(), before + 2);
}

TEST_F(Interplay, ZhangJiaoTurnsHisCharmsIntoStunsAndFire) {
  SkillTrial trial(20802, Team::Defend);
  const auto carrying = [&](std::vector<int> buffIds) {
    return std::ranges::count_if(trial.fight.battle().attackers,
                                 [&](Person* foe) { return foe->personBuff.HasBuffs(buffIds); });
  };
  // No cast is needed for the charms; three foes carry them after 7 seconds. The cast then has to
  // use up all three and leave the other two buffs on as many foes.
  trial.fight.Advance(7);
  EXPECT_EQ(carrying({2080600}), 3);
  trial.Cast(1);
  trial.fight.Advance(1.1f);
  EXPECT_EQ(carrying({2080600}), 0);
  EXPECT_EQ(carrying({2080201, 2080202}), 3);
}

TEST_F(Interplay, ZhouTaiStandsThroughADeadlyBlowAndThenFalls) {
  SkillTrial trial(1904, Team::Attack);
  // A blow of 7000 leaves him at 1 life. The two readings, at 3.8 and 4.2 seconds, enclose the
  // moment at which he dies after all.
  trial.fight.Hit(*trial.fight.battle().defenders.front(), trial.caster(), 7000, DamageType::Holy);
  trial.fight.Advance(3.8f);
  EXPECT_EQ(trial.caster().personModel.hp(), 1);
  trial.fight.Advance(0.4f);
  EXPECT_TRUE(trial.caster().dead());
}

}  // namespace game
