#pragma once

// What growth costs and what a stage pays. The makers of cards, levels and stages agree by these.
namespace game::world {

inline constexpr int kHighestPlayerLevel = 100, kHighestCardLevel = 120;
inline constexpr int kAdvanceStone = 701, kManual = 601;
/// The general whose cards are food, in the qualities 3, 5 and 7.
inline constexpr int kExperienceGeneral = 90;

constexpr int StagePay(int level) { return 200 * level; }
constexpr int SmallStepPrice(int level) { return StagePay(level) / 2; }
constexpr int AdvancePrice(int level) { return StagePay(level) * 5; }
constexpr int AdvanceStones(int quality) { return quality; }

/// The experience that leads from the level below to this one.
constexpr int PlayerExperience(int level) { return level < 2 ? 0 : 25 * (level - 1) * (level + 2); }
constexpr int CardExperience(int level) { return level < 2 ? 0 : 10 * level + level * level / 2; }
/// What feeding an experience card brings.
constexpr int ExperienceOfCard(int quality) { return 500 << (quality - 3); }

}  // namespace game::world
