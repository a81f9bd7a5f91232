#pragma once
#include <functional>
#include <memory>
#include <vector>

// How auto battle plays a row of balls.
namespace game {

class SkillBallModel;

/// Returns the slots, ascending, that auto battle goes for now; empty while it waits. It prefers a
/// great skill, then a convert ball in a crowded row, then the ball of a fallen general, and then
/// up to three balls of one general.
std::vector<int> ChooseBalls(const std::vector<std::shared_ptr<SkillBallModel>>& row);

/// Fires a pool that lies together. Of one that does not, it spends the balls in between, so that
/// the pool links for the next turn. `use` returns how many balls it took.
void UsePool(const std::vector<int>& pool, const std::function<int(int slot)>& use);

}  // namespace game
