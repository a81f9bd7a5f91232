#pragma once

// The five pieces that every general is born with. The made tables follow the same rules.
namespace game::world {

inline constexpr int kOwnSlots = 5;
inline constexpr int kLevelsOfPiece = 5;

/// Slots count from 0.
constexpr int PieceId(int slot, int quality) { return (slot + 1) * 100 + quality; }
constexpr int QualityOfPiece(int id) { return id % 100; }

}  // namespace game::world
