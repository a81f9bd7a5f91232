#pragma once
#include "app/Toolkit.h"

namespace game {

/// What a band of the arena's ranks is given each day.
struct Sports_Reward_InfoData {
  static constexpr TableSpec spec{.name = "sports_reward", .key = "id"};

  int id = 0;
  int high = 0, low = 0;  // the best and the worst rank
  int type = 0;
  Items infoList;

  void Parse(Columns& row) {
    row("id", id);
    row("high", high);
    row("low", low);
    row("type", type);
    row("info", infoList);
  }
};

struct Sports_Reward_Info {
  static std::vector<Sports_Reward_InfoData> GetTopRewardList();
  static std::optional<Sports_Reward_InfoData> GetInfoByTop(int rank);
};

/// One fight of the arena's log.
struct ArenaBoxData {
  /// Reads "type|id|name|results|ranking|ranking2|time". Returns nothing for a broken line.
  static std::optional<ArenaBoxData> Parse(std::string_view line);

  bool IsOwnChallenge() const { return type == 1; }
  std::string Title() const;

  int type = 0;
  std::string id, name;           // of the other player
  int results = 0;                // 1 = the challenger won
  int ranking = 0, ranking2 = 0;  // of challenger and defender, before the fight
  int time = 0;
};

}  // namespace game
