#pragma once
#include "world/make/Foes.h"

namespace game::world {

/// How hard a stage is.
struct Hardness {
  const char* name;
  int foesInWave;
  double life, attack;  // times par
  double lastAttack;    // of the last wave
  bool isGate = false;  // its leader is a boss

  /// Throws for a name other than "first", "early", "ordinary", "few", "hard", "firstgate", "gate".
  /// "gate*1.2" is a gate whose last wave strikes a fifth harder.
  static Hardness Named(const std::string& name);
};

/// The three waves of a stage, as the cells "npc" and "show_npc" hold them.
struct Waves {
  std::string all, shown;
};

/// The troops take turns, beginning with the one at `turn`; the leader stands in the last wave.
Waves MakeWaves(Foes& foes, int block, int level, const Hardness& hardness,
                const std::vector<int>& troops, int turn, int leader);

}  // namespace game::world
