#pragma once
#include <set>

#include "world/make/Figures.h"

namespace game::world {

/// A foe is par at his level, with life and attack times a factor.
struct Foe {
  int general = 0, level = 0;
  double life = 1, attack = 1;
  int size = 100;  // percent
  bool isBoss = false;
  int quality = 0;  // 0 = the lowest that allows the level
  friend auto operator<=>(const Foe&, const Foe&) = default;
};

/// Makes the rows of the tables "npc_N". Both functions throw for an unknown general.
class Foes {
 public:
  explicit Foes(MadeTables& tables) : tables(tables), generals(ReadGenerals(tables)) {}

  /// Throws if the number is taken.
  MadeRow& Add(int id, const Foe& foe);
  /// Returns the number of such a foe in a feature's block, block * 1000 and up; he is made if he
  /// does not exist yet.
  int Numbered(int block, const Foe& foe);

 private:
  MadeTables& tables;
  const std::map<int, General> generals;
  std::set<int> taken;
  std::map<std::pair<int, Foe>, int> numbered;
};

}  // namespace game::world
