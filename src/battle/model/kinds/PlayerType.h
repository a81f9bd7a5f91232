#pragma once

namespace game {

/// The kinds of battle. `KindOf` tells what sets each apart.
enum class PlayerType {
  LocalNpcs,  // a set fight that the client plays by itself
  PveNormal,
  PveBiography,
  PveEvt1,  // daily expeditions
  PveEvt2,
  PveBattle,  // the campaign map
  StateWar,
  JingZhouWar,
  SportAttack,  // the arena
  SportDefend,
  PveNormalSetting,  // only edits the line-up
  BossBattle,
  UnionBoss,
  ArmGroup,  // the guild dungeon
  Escort,
  BestKing,  // the ladder
  Country,
  KingRiches,  // the treasure hunt
  FriendFight,
  PveNormalSettingInStateWar,
  PveEightbattle,  // the tower
  PveNormalElites,
  PvPUnionWar,
  PveNormalHell,
};
inline constexpr int kPlayerTypeCount = 24;

}  // namespace game
