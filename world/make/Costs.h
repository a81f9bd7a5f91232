#pragma once
#include <algorithm>

// What growth costs and what a stage pays. The makers of cards, levels and stages agree by these.
namespace game::world {

inline constexpr int kHighestPlayerLevel = 100, kHighestCardLevel = 120;
inline constexpr int kAdvanceStone = 701, kManual = 601, kForgingIron = 2302;
/// The general whose cards are food, in the qualities 3, 5 and 7.
inline constexpr int kExperienceGeneral = 90;

// Up to this level a player is paid for each stage what two small steps of growth cost. Later the
// pay grows slower and the prices faster, and above the second level all grows steeper, so that
// coins keep a use for months.
inline constexpr int kLastEasyLevel = 20, kSteepFrom = 65;
constexpr int StagePay(int level) {
  return level <= kLastEasyLevel ? 200 * level
                                 : 200 * kLastEasyLevel + 50 * (level - kLastEasyLevel);
}
constexpr int SmallStepPrice(int level) {
  if (level <= kLastEasyLevel) return 100 * level;
  const int usual = 100 * level * level / kLastEasyLevel;
  const int above = std::max(level - kSteepFrom, 0);
  return usual + usual / 130 * above * above;
}
constexpr int AdvancePrice(int level) { return SmallStepPrice(level) * 10; }
/// What a gate pays whose foes have this quality, and what an advance from it costs. From purple on
/// it costs ever more, since the gates' stones add up.
constexpr int AdvanceStones(int quality) { return quality; }
constexpr int StonesToAdvance(int quality) {
  const int above = std::max(quality - 7, 0);
  return AdvanceStones(quality) + 25 * above * above;
}

/// The experience that leads from the level below to this one.
constexpr int PlayerExperience(int level) {
  const int usual = level < 2 ? 0 : 25 * (level - 1) * (level + 2);
  return level <= kSteepFrom ? usual : usual + usual / 12 * (level - kSteepFrom);
}
/// What a first clear brings the player, in percent of the levels that the stage spans. The first
/// three chapters are the first hour and lead on by themselves; from there on, repeats do.
struct FirstClear {
  int upToLevel;
  int ofStage, ofGate;
};
inline constexpr FirstClear kFirstClears[] = {
    {20, 100, 100}, {23, 30, 30}, {kHighestPlayerLevel, 12, 24}};
/// What a stage of a level brings when it is won again, for each 5 stamina. A level brings 10 back,
/// so it has to take many of these; but a newer stage always brings more than an older one.
constexpr int RepeatExperience(int level) {
  constexpr int kHellFrom = 50;  // from here on he repeats stages far above his level
  const int repeats = std::max(level + 5, 20) + std::max(level - kHellFrom, 0) +
                      3 * std::max(level - kSteepFrom, 0);
  return PlayerExperience(level + 1) / repeats;
}
/// The experience that leads a card to this level. Manuals come ever faster, so it grows with them.
constexpr int CardExperience(int level) {
  const int usual = level < 2 ? 0 : 10 * level + level * level / 2;
  return usual +
         usual / 15 * (std::max(level - kLastEasyLevel, 0) + std::max(level - kSteepFrom, 0));
}
/// What feeding an experience card brings.
constexpr int ExperienceOfCard(int quality) { return 500 << (quality - 3); }
/// ...and selling it: nobody sells his training.
constexpr int PriceOfExperienceCard(int quality) { return ExperienceOfCard(quality) / 10; }

}  // namespace game::world
