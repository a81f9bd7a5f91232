/*
 * Reads the bonds between generals from their table and finds them by id, by the skill they grant,
 * or all together. Lookups hand out rows by value, and a bond that is not found gives an empty
 * optional.
 */
#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A bond: generals who gain a skill when they stand in one line-up.
struct ComboPassiveInfo {
  static constexpr TableSpec spec{.name = "general_friend", .key = "id"};
  int id = 0;
  std::string name, desc;
  std::vector<int> need_general;
  std::string add_eft;
  int skill_id = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("need_general", need_general);
    row("add_eft", add_eft);
    row("skill_id", skill_id);
  }
};

struct ComboPassiveInfoList {
  static std::optional<ComboPassiveInfo> GetComboPassiveInfoById(int id) {
    return Find<ComboPassiveInfo>(id);
  }
  static std::optional<ComboPassiveInfo> GetComboPassiveInfoBySkillId(int skill) {
    // skill_id is not the table's key, so this filters the rows by it. If several bonds grant the
    // same skill, the first match is returned.
    auto bonds = Where(&ComboPassiveInfo::skill_id, skill);
    if (bonds.empty()) return std::nullopt;
    return std::move(bonds.front());
  }
  static std::vector<ComboPassiveInfo> GetComboPassiveList() { return All<ComboPassiveInfo>(); }
};

}  // namespace game
