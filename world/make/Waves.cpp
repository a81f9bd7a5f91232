#include "world/make/Waves.h"

namespace game::world {
namespace {

constexpr Hardness kHardnesses[] = {
    {"first", 2, 0.45, 0.7},   {"early", 3, 0.4, 0.7}, {"firstgate", 4, 0.4, 1.0, true},
    {"ordinary", 4, 0.4, 1.1}, {"hard", 4, 0.44, 1.7}, {"gate", 4, 0.42, 1.8, true},
};
constexpr int kWavesOfStage = 3, kMostShown = 4;
constexpr double kLeaderLife = 1.5, kBossLife = 2.5;  // times that of the others
constexpr int kLeaderSize = 108, kBossSize = 120;

/// Before a player's generals have their first talents, the foes strike a little softer.
double Mercy(int level) { return std::min(0.7 + 0.015 * level, 1.0); }

}  // namespace

const Hardness& Hardness::Named(const std::string& name) {
  const auto found = std::ranges::find(kHardnesses, name, &Hardness::name);
  if (found == std::end(kHardnesses)) throw std::runtime_error("no stage is " + name);
  return *found;
}

Waves MakeWaves(Foes& foes, int block, int level, const Hardness& hardness,
                const std::vector<int>& troops, int turn, int leader) {
  const double attack = hardness.attack * Mercy(level);
  const int head = foes.Numbered(
      block, {leader, level, hardness.life * (hardness.isGate ? kBossLife : kLeaderLife), attack,
              hardness.isGate ? kBossSize : kLeaderSize, hardness.isGate});
  Waves waves;
  std::vector<int> shown;
  for (int wave = 1; wave <= kWavesOfStage; ++wave) {
    std::vector<int> ids;
    if (wave == kWavesOfStage) ids.push_back(head);
    while (std::ssize(ids) < hardness.foesInWave) {
      const int troop = troops.at(turn++ % troops.size());
      ids.push_back(foes.Numbered(block, {troop, level, hardness.life, attack}));
      const bool isNew = !std::ranges::count(shown, ids.back());
      if (isNew && shown.size() + 1 < kMostShown) shown.push_back(ids.back());
    }
    waves.all += (wave > 1 ? "|" : "") + Joined(ids, ':');
  }
  shown.push_back(head);
  waves.shown = Joined(shown);
  return waves;
}

}  // namespace game::world
