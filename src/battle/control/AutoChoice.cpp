/*
 * Decides which balls auto battle plays. ChooseBalls looks through the row by priority and returns
 * slots, or nothing when it is better to wait. UsePool then turns these slots into calls of `use`,
 * either firing the pool or spending what lies between its balls. Neither keeps anything between
 * turns, so each turn starts from the row as it is.
 */
#include "battle/control/AutoChoice.h"

#include "battle/control/TeamController.h"
#include "battle/model/BallRow.h"

namespace game {
namespace {

using Balls = std::vector<std::shared_ptr<SkillBallModel>>;
using Pool = std::vector<int>;

constexpr size_t kFullChain = TeamController::maxConnectCount;
constexpr size_t kCrowded = 5;

/// The last ball that fits, as a pool of one.
Pool LastThat(const Balls& row, bool (*fits)(const SkillBallModel&)) {
  for (int slot = int(row.size()) - 1; slot >= 0; --slot) {
    if (fits(*row[size_t(slot)])) return {slot};
  }
  return {};
}

/// The usable balls, those that would link in one pool.
std::vector<Pool> GroupBalls(const Balls& row) {
  std::vector<Pool> pools;
  for (int slot = 0; slot < int(row.size()); ++slot) {
    const SkillBallModel& ball = *row[size_t(slot)];
    if (!ball.canUse()) continue;
    // A ball is compared only with the first of each pool, which stands for the rest. Slots are
    // added in ascending order, which the code below relies on.
    const auto same = std::ranges::find_if(
        pools, [&](const Pool& pool) { return ball.Connect(*row[size_t(pool.front())]); });
    (same == pools.end() ? pools.emplace_back() : *same).push_back(slot);
  }
  return pools;
}

/// Waits for three of a kind while the row has room. Of equal pools the closest wins.
Pool FindBestPool(const Balls& row) {
  std::vector<Pool> pools = GroupBalls(row);
  // Keeps the lowest slots: with a full chain of three, {0,4,5,6} becomes {0,4,5}.
  for (Pool& pool : pools) pool.resize(std::min(pool.size(), kFullChain));
  // The second value is minus the spread, so {5,6,7} with -2 beats {1,2,4} with -3. On a full tie
  // the pool found first wins. There must be at least one pool, which ChooseBalls ensures by
  // coming here only with a long enough row of usable balls.
  const Pool best = *std::ranges::max_element(pools, {}, [](const Pool& pool) {
    return std::pair(pool.size(), pool.front() - pool.back());
  });
  if (best.size() == kFullChain) return best;
  if (row.size() < BallRow::kLength) return {};
  // The row is full, so something must go: the best pair, or else the last ball alone.
  return best.size() > 1 ? best : Pool{BallRow::kLength - 1};
}

/// Nothing can be cleared away around a silenced general, so this takes what lies together now.
Pool FindLongestRun(const Balls& row) {
  Pool best;
  for (const Pool& pool : GroupBalls(row)) {
    Pool run;
    for (int slot : pool) {
      // A gap starts the run anew: {0,2,3} gives {0}, then {2}, then {2,3}.
      if (!run.empty() && slot != run.back() + 1) run.clear();
      run.push_back(slot);
      if (run.size() > best.size()) best = run;
      if (best.size() == kFullChain) return best;
    }
  }
  return best;
}

}  // namespace

std::vector<int> ChooseBalls(const Balls& row) {
  using Ball = const SkillBallModel&;
  Pool pool = LastThat(row, [](Ball ball) { return ball.canUse() && ball.IsGreatSkill(); });
  if (pool.empty() && row.size() >= kCrowded) {
    pool = LastThat(
        row, [](Ball ball) { return ball.canUse() && ball.type == SkillBallModel::Type::Convert; });
  }
  if (pool.empty()) pool = LastThat(row, [](Ball ball) { return !ball.HasLivingOwner(); });
  // With fewer balls than a full chain, and none of the special ones, it waits.
  if (!pool.empty() || row.size() < kFullChain) return pool;
  return std::ranges::all_of(row, &SkillBallModel::canUse) ? FindBestPool(row)
                                                           : FindLongestRun(row);
}

void UsePool(const std::vector<int>& pool, const std::function<int(int slot)>& use) {
  if (pool.empty()) return;
  bool spent = false;
  // Goes down from the top. For {1,3,5} it spends slot 4, passes over 3, spends 2 and ends at 1.
  // For {2,3,4} nothing lies between, so the pool is fired from slot 2.
  for (int slot = pool.back() - 1; slot > pool.front();) {
    if (std::ranges::count(pool, slot) > 0) {
      --slot;
      continue;
    }
    const int taken = use(slot);
    // Nothing was taken, so `slot` would not move and the loop would never end.
    if (taken == 0) return;
    slot -= taken;
    spent = true;
  }
  if (!spent) use(pool.front());
}

}  // namespace game
