#pragma once
#include "world/make/MadeTables.h"

namespace game::world {

/// What the numbers of a general's cards and foes follow from: his row of "general_list".
struct General {
  int id = 0, profession = 0, attackType = 0, rarity = 0;
  std::vector<int> qualities;  // in which he exists as a card

  /// Returns whether he is only there to be fed to others.
  bool IsMaterial() const { return profession > 6; }
};

std::map<int, General> ReadGenerals(const MadeTables& tables);

/// What a fighter of a profession has at one quality. Life and attack are those of level 1.
struct Figures {
  /// `talent` is 1 for the best generals, and for par.
  Figures(const General& general, int quality, double talent = 1);

  double life, attack;
  int defence, magicDefence;
  static constexpr double kPerLevel = 0.07;  // of life and attack at level 1

  /// Writes the columns that cards and foes share, but for life, attack and power.
  void WriteTo(MadeRow& row) const;

 private:
  const General& general;
  int quality;
};

}  // namespace game::world
