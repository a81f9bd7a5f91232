#pragma once
#include "app/tables/Tables.h"

namespace game {

/// How a skill comes into play.
enum class SkillType { Active1 = 1, Passive = 2, Active2 = 3, ComboActive = 4, ComboPassive = 5 };

/// What a skill is called and says it does. What it really does stands in the battle's own rows.
struct SkillInfo {
  static constexpr TableSpec spec{.name = "skill_list", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name;
  std::string desc;  // with formulas in braces, see `SkillTextFormula`
  std::string pic;
  std::vector<int> need_general;  // who must stand on the field together
  SkillType use_type = {};
  int need_blue = 0;
  std::string remark;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("desc", desc);
    row("pic", pic);
    row("need_general", need_general);
    row("use_type", use_type);
    row("need_blue", need_blue);
    row("remark", remark);
  }

  bool CheckNeed(int generalId) const {
    return std::ranges::find(need_general, generalId) != need_general.end();
  }
};

/// Finds skills.
struct SkillInfoList {
  static const SkillInfo* GetSkillInfoById(int id) { return Find<SkillInfo>(id); }
  /// The skills of several generals together.
  static std::vector<const SkillInfo*> comboSkills() {
    auto skills = All<SkillInfo>();
    std::erase_if(skills, [](const SkillInfo* one) {
      return one->use_type != SkillType::ComboActive && one->use_type != SkillType::ComboPassive;
    });
    return skills;
  }
};

}  // namespace game
