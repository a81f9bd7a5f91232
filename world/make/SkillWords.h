#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace game::world {

/// The lists of names that the notation of skills knows for the battle's numbers.
enum class SkillWords { SkillUnits, BuffUnits, Points, Watched, Arguments };

/// Returns the number that a word stands for, or nothing if it is not in the list.
std::optional<int> NumberOf(SkillWords list, std::string_view word);

/// Replaces each field that is a name by its number: "Other,Physical|Magic" becomes "2,1|2". A
/// called being, "@86", becomes the list of its NPC rows, one for each quality.
std::string WithNumbers(std::string_view arguments);

}  // namespace game::world
