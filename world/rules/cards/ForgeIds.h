#pragma once
namespace game::world {

// How the rows of the forge are numbered. The made tables follow the same rules.

inline constexpr int kForgedProfessions = 6;
/// The sum of a profession's four levels that makes one master level.
inline constexpr int kForgeLevelsOfMaster = 40;

/// Part 0 is the master's row.
constexpr int ForgeId(int profession, int part, int level) {
  return profession * 10000 + part * 1000 + level;
}
constexpr int ForgeLevelOf(int id) { return id % 1000; }

}  // namespace game::world
