#pragma once

namespace game {

/// The bundles that the client downloads, one file each.
enum class AssetType {
  All = -1,
  GModelInfo = 5,
  SkillDetailInfo = 6,
  DB = 7,
  ClientDB = 24,
  CountryDB = 25,
  BattleGroundInfo = 26
};

// The three bundles with tables: the game's, the client's own, and those of the country war.
inline constexpr AssetType DB = AssetType::DB;
inline constexpr AssetType ClientDB = AssetType::ClientDB;
inline constexpr AssetType CountryDB = AssetType::CountryDB;

}  // namespace game
