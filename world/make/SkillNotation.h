#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace game::world {

/// A skill in the two forms that the client reads.
struct WrittenSkill {
  int id = 0;
  std::string row;    // of the table "skill_list": what it is called and says it does
  std::string asset;  // of the bundle "SkillDetailInfo": what it does
};

/// Translates skills from the notation of `world/skills/`, which docs/adding-a-skill.md explains.
/// A line that cannot be read is logged with `fileName` and its number, and left out.
std::vector<WrittenSkill> ReadSkills(std::string_view text, std::string_view fileName);

/// The skills of all files in a folder.
std::vector<WrittenSkill> ReadSkillFolder(const std::string& folder);

}  // namespace game::world
