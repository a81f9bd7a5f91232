#pragma once
#include "features/campaign/model/StageInfo.h"

namespace game {

/// The foes of one battle on the campaign map.
struct BattlenpcmemInfo {
  static constexpr TableSpec spec{.name = "battle_npc_mem_{0}", .key = "id", .shard = [](int id) {
                                    while (id >= 1000)
                                      id /= 10;  // the first three digits name the table
                                    return id;
                                  }};

  int id = 0;
  NpcTeams npcTeams;
  std::string show_mem;
  std::string reward;

  void Parse(Columns& row) {
    row("id", id);
    ReadNpcTeams(row, "mem", npcTeams);
    row("show_mem", show_mem);
    row("reward", reward);
  }
};

struct BattlenpcmemInfoList {
  /// Logs an unknown id and returns null.
  static const BattlenpcmemInfo* GetBattlenpcmemInfoById(int id) {
    const BattlenpcmemInfo* row = Find<BattlenpcmemInfo>(id);
    if (!row) Debugger::LogWarning(Format("配置中未找到卡牌数据，cardId={0}", id));
    return row;
  }
};

}  // namespace game
