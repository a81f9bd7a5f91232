#include "world/make/Makers.h"
#include "world/make/SkillNotation.h"

namespace game::world {

void MakeSkills(MadeTables& tables) {
  for (const WrittenSkill& skill : ReadSkillFolder(tables.world + "/skills")) {
    tables.AddRow("DB/skill_list", skill.row);
    tables.SetFile("SkillDetailInfo/" + std::to_string(skill.id), skill.asset);
  }
}

}  // namespace game::world
