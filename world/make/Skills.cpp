#include "engine/text/Format.h"
#include "world/make/Makers.h"
#include "world/make/SkillNotation.h"

namespace game::world {

void MakeSkills(MadeTables& tables) {
  std::set<int> numbers;
  for (const WrittenSkill& skill : ReadSkillFolder(tables.world + "/skills")) {
    if (!numbers.insert(skill.id).second) {
      throw std::runtime_error(engine::Format("two skills have the number {0}", skill.id));
    }
    tables.AddRow("DB/skill_list", skill.row);
    tables.SetFile("SkillDetailInfo/" + std::to_string(skill.id), skill.asset);
  }
}

}  // namespace game::world
