/*
 * Plays each listed campaign stage a hundred times with seeded line-ups and reports how the fights
 * went. ParLineUp draws the generals and gives them their strength for the stage's level, and
 * BattleBench starts the fight. The attacking side then plays by itself or is steered by
 * GatherThrees, which sees the row of skill balls as the runs that RunsOf finds. An event handler
 * sums the damage during the fight; wins, seconds and stars are added after it.
 */
#include <benchmark/benchmark.h>

#include "BattleBench.h"
#include "app/tools/RandomTool.h"
#include "battle/control/TeamController.h"
#include "cards/model/GeneralInfo.h"
#include "world/rules/Strength.h"

// How hard the campaign is for a player whose cards are as strong as they should be: the share of
// wins, the seconds and the stars of a win, and the share of his damage that skills deal.
namespace game {
namespace {

/// Linked balls of one general.
struct BallRun {
  int first = 0, count = 0;
  const Person* owner = nullptr;
};

std::vector<BallRun> RunsOf(const TeamController& side) {
  std::vector<BallRun> runs;
  for (const auto& ball : side.skillBalls()) {
    // The first ball still being born ends the search, so the runs cover only the row before it.
    if (ball->borning()) break;
    // A ball that is not linked to the one before opens a run. The first ball of the row has to do
    // so, or back() would have nothing to return.
    if (!ball->connectedPrev()) runs.push_back({ball->index(), 0, ball->owner});
    ++runs.back().count;
  }
  return runs;
}

/// One tap of a player who gathers threes. In a full row he spends what keeps the most balls apart.
void GatherThrees(TeamController& side) {
  constexpr size_t kCrowded = 7;
  const bool isCrowded = side.skillBalls().size() >= kCrowded;
  const std::vector<BallRun> runs = RunsOf(side);
  for (const BallRun& run : runs) {
    const SkillBallModel& ball = *side.skillBalls()[size_t(run.first)];
    const bool converts = ball.type == SkillBallModel::Type::Convert;
    const bool isRipe = converts ? isCrowded : run.count >= 3 || ball.IsGreatSkill();
    // Balls whose general has fallen are spent at any count. If a use yields nothing, the next run
    // is tried.
    if ((isRipe || !ball.HasLivingOwner()) && side.UseSkillBall(run.first, true) > 0) return;
  }
  if (!isCrowded || runs.empty()) return;
  const auto worth = [&](size_t i) {
    // Spending a run between two of the same owner may join them, so its worth is their joint
    // length. For owners A, B, A with 1, 1 and 2 balls, B gets (3, -1) and both A runs get (0,
    // -2), so B goes.
    const bool parts = i > 0 && i + 1 < runs.size() && runs[i - 1].owner == runs[i + 1].owner;
    const auto kin = std::ranges::count(runs, runs[i].owner, &BallRun::owner);
    return std::pair(parts ? runs[i - 1].count + runs[i + 1].count : 0, -kin);
  };
  size_t best = 0;
  for (size_t i = 1; i < runs.size(); ++i) {
    if (worth(i) > worth(best)) best = i;
  }
  side.UseSkillBall(runs[best].first, true);
}

/// A guard, a healer and others by chance, at the level of the stage.
ProtocolBuf::Warcorpsinfo_Pb ParLineUp(world::Rows& rows, int size, int level) {
  const std::vector<int> all = world::Generals(rows);
  std::vector<int> chosen;
  const auto take = [&](auto fits) {
    std::vector<int> free = all;
    std::erase_if(free, [&](int id) {
      return std::ranges::count(chosen, id) || !fits(Find<GeneralInfo>(id)->profession);
    });
    chosen.push_back(RandomTool::GetRandom(free));
  };
  for (int i = 0; i < size; ++i) {
    take([=](PROFESSION his) {
      // The guard comes second and the healer fourth, so a line-up of 2 or 3 has no healer.
      return i == 1 ? his == Tank : i == 3 ? his == Heal : his != Tank && his != Heal;
    });
  }
  ProtocolBuf::Warcorpsinfo_Pb lineUps;
  for (const int general : chosen) {
    auto& record = *lineUps.mutable_atkinfo()->add_generalinfo_pb();
    record = world::ParStrength(rows, general, level).record;
    record.set_id(general);
  }
  lineUps.mutable_atkinfo()->set_order(chosen.front());
  return lineUps;
}

void BalanceOfStage(benchmark::State& state) {
  constexpr float kSecondsATap = 0.4f;
  const bool steered = state.range(2) != 0;
  BattleBench bench;
  world::Rows rows(TableFiles::WithMade(InSources("world/tables")));
  const StageInfo& stage = *Find<StageInfo>(int(state.range(0)));
  const int level = NpcInfoList::GetNpcInfo(stage.npcTeams.back().front())->lv;
  double wins = 0, seconds = 0, stars = 0, damage = 0, bySkills = 0;
  for (uint32_t seed = 0; auto _ : state) {
    // Seeding before the line-up is drawn gives the steered and the unsteered run the same seeds,
    // 1 to 100.
    Random().Seed(++seed);
    const auto fight = bench.Begin(ParLineUp(rows, int(state.range(1)), level), {}, &stage);
    Battlefield3D& battle = fight->battle();
    fight->On(battle.BattleEvent.HpDamage, [&](Person& unit, const HpDamage& hit) {
      if (unit.team() == Team::Attack) return;
      damage += hit.value();
      if (hit.style == AttackStyle::Skill) bySkills += hit.value();
    });
    battle.attackController->SetAuto(!steered);
    while (!fight->RunToEnd(kSecondsATap)) {
      if (steered) GatherThrees(*battle.attackController);
    }
    // Lost fights add no seconds or stars, but the damage dealt in them still counts for the share
    // of skills.
    if (!*fight->Outcome()) continue;
    ++wins;
    seconds += battle.time();
    stars += battle.StarCount();
  }
  state.counters["wins %"] = std::round(100 * wins / double(state.iterations()));
  state.counters["seconds"] = std::round(seconds / std::max(wins, 1.0));
  state.counters["stars"] = stars / std::max(wins, 1.0);
  state.counters["skills %"] = std::round(100 * bySkills / damage);
}

// The order of the arguments has to match the indexes that BalanceOfStage passes to state.range,
// and the names given at registration.
void StagesToWeigh(benchmark::internal::Benchmark* benchmark) {
  for (const auto& [stage, generals] : {std::pair(10101, 2),
                                        {10103, 3},
                                        {10106, 5},
                                        {10202, 5},
                                        {10203, 5},
                                        {10206, 5},
                                        {10306, 5},
                                        {20206, 5},
                                        {50106, 5}}) {
    for (const int steered : {0, 1}) benchmark->Args({stage, generals, steered});
  }
}
BENCHMARK(BalanceOfStage)
    ->Apply(StagesToWeigh)
    ->ArgNames({"stage", "generals", "steered"})
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
