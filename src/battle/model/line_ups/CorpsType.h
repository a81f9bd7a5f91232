#pragma once
#include <string_view>

namespace game {

/// The kinds of line-up. The player has one of each.
enum class CorpsType {
  PVE = 1,  // the campaign's, which serves every battle without a kind of its own
  PVE_BOSS = 1002,
  PVE_BATTLE = 1003,
  PVE_ESCORT = 1004,
  COUNTRY = 1005,
  KINGRICHES = 1006,
  ELITES = 1007,
};

/// Part of the key under which a line-up is stored. Empty for a number that is no kind.
std::string_view NameOf(CorpsType type);

struct CorpsDef {
  static constexpr int CORPS_SLEF_GENERAL_NUM = 5;  // the most members of a line-up

  /// Returns true for `ELITES` too, although the server keeps that one: test for it first.
  static constexpr bool IsLocal(CorpsType type) { return type != CorpsType::PVE; }
  static constexpr bool IsAttack(CorpsType) { return true; }
};

}  // namespace game
