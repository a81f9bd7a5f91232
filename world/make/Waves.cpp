#include "world/make/Waves.h"

namespace game::world {
namespace {

// A gate is decided in its last wave, so that it pays to come there with a row of threes.
constexpr Hardness kHardnesses[] = {
    {"first", 2, 0.45, 0.7, 0.7},
    {"early", 3, 0.4, 0.7, 0.7},
    {"firstgate", 4, 0.4, 1.0, 1.0, true},
    {"ordinary", 4, 0.4, 1.1, 1.1},
    {"few", 2, 0.4, 1.1, 1.1},  // for three generals instead of five
    {"hard", 4, 0.44, 1.7, 1.7},
    {"gate", 4, 0.36, 0.9, 2.8, true},
};
constexpr int kWavesOfStage = 3, kMostShown = 4;
constexpr double kLeaderLife = 1.5, kBossLife = 1.9;  // times that of the others
constexpr int kLeaderSize = 108, kBossSize = 120;

/// Before a player's generals have their first talents, the foes strike a little softer.
double Mercy(int level) { return std::min(0.7 + 0.015 * level, 1.0); }

}  // namespace

Hardness Hardness::Named(const std::string& name) {
  const size_t star = name.find('*');
  const auto found = std::ranges::find(kHardnesses, name.substr(0, star), &Hardness::name);
  if (found == std::end(kHardnesses)) throw std::runtime_error("no stage is " + name);
  Hardness hardness = *found;
  if (star != name.npos) hardness.lastAttack *= std::stod(name.substr(star + 1));
  return hardness;
}

Waves MakeWaves(Foes& foes, int block, int level, const Hardness& hardness,
                const std::vector<int>& troops, int turn, int leader) {
  const double lastAttack = hardness.lastAttack * Mercy(level);
  const int head = foes.Numbered(
      block, {leader, level, hardness.life * (hardness.isGate ? kBossLife : kLeaderLife),
              lastAttack, hardness.isGate ? kBossSize : kLeaderSize, hardness.isGate});
  Waves waves;
  std::vector<int> shown;
  std::set<int> shownTroops;
  for (int wave = 1; wave <= kWavesOfStage; ++wave) {
    const double attack = wave == kWavesOfStage ? lastAttack : hardness.attack * Mercy(level);
    std::vector<int> ids;
    if (wave == kWavesOfStage) ids.push_back(head);
    while (std::ssize(ids) < hardness.foesInWave) {
      const int troop = troops.at(turn++ % troops.size());
      ids.push_back(foes.Numbered(block, {troop, level, hardness.life, attack}));
      const bool isNew = shownTroops.insert(troop).second;
      if (isNew && shown.size() + 1 < kMostShown) shown.push_back(ids.back());
    }
    waves.all += (wave > 1 ? "|" : "") + Joined(ids, ':');
  }
  shown.push_back(head);
  waves.shown = Joined(shown);
  return waves;
}

}  // namespace game::world
