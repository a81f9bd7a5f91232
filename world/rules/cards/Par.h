#pragma once
#include <algorithm>
#include <cmath>

// How cards grow, and how strong one should be at a level. The made tables follow the same rules.
namespace game::world {

inline constexpr int kLowestQuality = 2, kFirstRebornQuality = 13, kHighestQuality = 18;
inline constexpr int kLevelsOfQuality = 5;

constexpr int CardId(int general, int quality) { return general * 1000 + quality; }
constexpr int GeneralOf(int card) { return card / 1000; }
constexpr int QualityOf(int card) { return card % 1000; }

constexpr int HighestLevel(int quality) { return quality * kLevelsOfQuality; }
/// The lowest quality that allows a level.
constexpr int QualityFor(int level) {
  return std::clamp((level + kLevelsOfQuality - 1) / kLevelsOfQuality, kLowestQuality,
                    kHighestQuality);
}

constexpr int AtLevel(double atFirst, double perLevel, int level) {
  return int(atFirst + perLevel * (level - 1));
}

/// Par is the bare card times this, which stands for all else that a player has by then.
constexpr double ParFactor(int level) { return 1 + level / 100.0; }

/// The power with which a player stands even with foes at par who have so much. What he grows late
/// is worth more than it counts for, as the fights of grown line-ups showed.
inline double PowerToMatch(double foes) { return 4.4 * std::pow(foes, 0.85); }

/// The power that so much life, attack and defence are worth.
constexpr int PowerOf(double life, double attack, double defence = 0) {
  return int(life / 12 + attack * 2 + defence / 2);
}

/// The spirit with which a general enters a fight.
inline constexpr int kFirstSpirit = 50;

}  // namespace game::world
