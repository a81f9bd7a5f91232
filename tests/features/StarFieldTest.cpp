/*
 * Runs the star mansion's battlefield in game time and checks line-up, attack rhythm, pausing,
 * effects and the change of bosses. The fixture builds the field from shared player data and waits
 * until the 3D fight exists; the tests then let seconds pass and read positions, states and counts
 * from the fight. A new boss is called in a fixed order: BossDie, a new bossId in the shared data,
 * then PrepareNext.
 */
#include "features/star_mansion/field/BattlefieldLot.h"
#include "features/star_mansion/field/BattlefieldLot3D.h"
#include "features/star_mansion/model/StarTables.h"
#include "support/FightTest.h"

namespace game {
namespace {

/// Five generals of all reaches before the first star boss.
class StarFieldTest : public BattleTest {
 protected:
  // The data has to be filled before Prepare reads it. The wait is needed because fight()
  // dereferences bf3D without a check.
  StarFieldTest() {
    data->attIds = {45, 46, 43, 42, 63};
    data->bossId = NpcOfBoss(1);
    field.Prepare();
    RunUntil([&] { return bool(field.bf3D); }, 5);
  }

  static int NpcOfBoss(int id) { return StarSoulBossInfoList::GetStarSoulBossInfoById(id)->npc_id; }
  void Pass(double seconds) {
    // Steps whole frames until the game clock reaches the end, so it may run over by part of a
    // frame. It would never return if the game clock stood still.
    for (const double end = Time().GameTime() + seconds; Time().GameTime() < end;) game.Step();
  }
  BattlefieldLot3D& fight() { return *field.bf3D; }
  // Everyone on the field less the five generals, so the number holds only while all five are
  // there.
  int BossesInSight() { return int(field.FightNode().Below<PersonLot>(Sweep::All).size()) - 5; }

  std::shared_ptr<PlayerLotData> data = std::make_shared<PlayerLotData>(PlayerLotData::kStarField);
  // Built from data, so it must stay declared after it.
  BattlefieldLot& field = BattlefieldLot::Make(data);
  Owner listener;
};

TEST_F(StarFieldTest, TheyLineUpAndTheBossWakesAtTheirApproach) {
  const PersonLots& generals = fight().attackers;
  const PersonLot& boss = *fight().defenders.at(0);
  EXPECT_NEAR(generals.front()->x(), 9.28f, 0.01);
  EXPECT_NEAR(generals.back()->x(), 6.4f, 0.01);
  // The front general has the shortest reach and the rest follow in rising order, so those who
  // must get closest start closest to the boss.
  EXPECT_TRUE(std::ranges::is_sorted(
      generals, {}, [](auto& unit) { return unit->personLotModel->attackDistance; }));
  EXPECT_NEAR(boss.x(), 12.08f, 0.01);
  EXPECT_EQ(boss.position().z, BattlefieldLot3D::posVectors(5)[2].z);
  Pass(5);
  EXPECT_TRUE(fight().defenderActive());
  for (const auto& general : generals) EXPECT_TRUE(general->Reaches(boss));
  for (size_t i = 1; i < generals.size(); ++i) {
    EXPECT_GT(generals[i - 1]->x() - generals[i]->x(), 0.5f) << "nobody hides another";
  }
  // The view follows the right edge of the focused unit exactly, hence no tolerance.
  EXPECT_EQ(field.view.x(), fight().focusTarget()->xRight());
}

// Sixteen places end at the same last point as five, so more generals stand closer together
// instead of further back.
TEST(StarFieldPlaces, AFullTeamTakesNoMoreGroundThanFive) {
  const auto five = BattlefieldLot3D::posVectors(5), full = BattlefieldLot3D::posVectors(16);
  EXPECT_NEAR(full.back().x, five.back().x, 0.01);
  EXPECT_NEAR(full.back().z, five.back().z, 0.01);
}

TEST_F(StarFieldTest, GeneralsStrikeInTheirRhythmAndTheBossNever) {
  Pass(5);
  PersonLot& general = *fight().attackers.front();
  int blows = 0;
  listener.On(general.PersonEvent.AttackEnd, [&] { ++blows; });
  listener.On(fight().defenders[0]->PersonEvent.AttackEnd, [] { ADD_FAILURE(); });
  // Counting starts at some point within a swing, so ten intervals may hold one blow more or less.
  Pass(10 * general.attackCD.interval);
  EXPECT_NEAR(blows, 10, 1);

  blows = 0;
  // The close-up is on the last general while the blows of the first are counted, which shows that
  // the others are held.
  fight().StartHightLightPersonLot(*fight().attackers.back());
  Pass(5);
  EXPECT_EQ(blows, 0) << "he stands still in another's close-up";
  fight().StopHightLightPersonLot(*fight().attackers.back());
  Pass(5);
  EXPECT_GT(blows, 0);
}

TEST_F(StarFieldTest, APauseHoldsARunThatThenEndsAtItsPoint) {
  PersonLot& general = *fight().attackers.back();
  // Without an enemy nothing draws the general away from the run that is ordered next.
  fight().ClearTeam(Team::Defend);
  const float start = general.x(), goal = start - 2;
  general.actionMove.Move(goal);
  EXPECT_FALSE(general.faceRight());
  fight().PausePersonLots();
  Pass(1);
  // Exact equality is meant: a paused run may not move him at all.
  EXPECT_EQ(general.x(), start);
  fight().UnpausePersonLots();
  Pass(1);
  EXPECT_NEAR(general.x(), goal, 0.2);
  EXPECT_EQ(general.state(), PersonState::Idle);

  // He ran two units away from the line, so within 3 only the general next to him is found. With
  // that neighbour passed in as the last argument, nobody is left to pick.
  const PersonLots near = general.GetPersonLotsAround(Side::Self, true, 3);
  EXPECT_EQ(near, PersonLots{fight().attackers[3]});
  EXPECT_FALSE(general.GetRandomPersonLotAround(Side::All, true, 3, near));
}

TEST_F(StarFieldTest, AClipIsFollowedByTheNextAndAnEffectGoesBackToThePool) {
  PersonLot& general = *fight().attackers.front();
  fight().ClearTeam(Team::Defend);
  const std::string swing = general.figure().attackActions.at(0).actionName;
  general.actionIdle.Idle(swing, "run");
  EXPECT_EQ(general.crtActionName, swing);
  Pass(4);
  EXPECT_EQ(general.crtActionName, "run");

  // This is a copy, so the figure's own effect keeps its length. A length of -1 makes the effect
  // stay until it is removed, which the 4 seconds check.
  EffectInfo lasting = general.figure().attackCreateEffects.at(0);
  lasting.length = -1;
  const auto lent = field.pool.LentCount();
  general.AddEffectToBody(lasting);
  Pass(4);
  EXPECT_EQ(field.pool.LentCount(), lent + 1);
  general.RemoveEffectFromBody(lasting);
  EXPECT_EQ(field.pool.LentCount(), lent);
}

TEST_F(StarFieldTest, OfBossesCalledInHasteOnlyTheLastComes) {
  Pass(3);
  for (const int boss : {1, 2, 3}) {
    field.BossDie();
    data->bossId = NpcOfBoss(boss);
    field.PrepareNext();
    // A single frame between the calls leaves the earlier bosses no time to arrive. Their late
    // arrival must not add a second boss.
    game.Step();
  }
  Pass(10);
  EXPECT_EQ(BossesInSight(), 1);
  EXPECT_EQ(fight().defenders.at(0)->personLotModel->npcId(), NpcOfBoss(3));
  EXPECT_EQ(fight().attackers.front()->attackTarget(), fight().defenders[0]);
}

TEST_F(StarFieldTest, ItDoesNotGrowWithTimeOrWithBosses) {
  const auto roundOfBosses = [&] {
    for (const int boss : {2, 1}) {
      field.BossDie();
      data->bossId = NpcOfBoss(boss);
      field.PrepareNext();
      Pass(20);
    }
    return game.ObjectCount();
  };
  // The first round fills pools and caches and is not measured. The second gives the baseline,
  // which the fourth is compared with.
  roundOfBosses();
  const size_t before = roundOfBosses();
  roundOfBosses();
  constexpr size_t kOneMoreEffect = 10;  // the pool grows when more blows than ever coincide
  EXPECT_LE(roundOfBosses(), before + kOneMoreEffect);
  fight().ClearTeam(Team::Attack);
  Pass(6);
  // With no attackers left, the effects still playing run out and each must have been given back.
  EXPECT_EQ(field.pool.LentCount(), 0);
}

}  // namespace
}  // namespace game
