#pragma once
#include <array>

#include "cards/model/skills/SkillInfo.h"
#include "features/equipment/model/WeaponTables.h"

namespace game {

// How the packed texts of a divine weapon read, and what follows from them.

/// The number of an item frame, by quality.
int PICINT(int quality);

/// The rows of "position:row|...". A position without a row has an empty one.
std::vector<WeaponCultivateProp> PositionsOf(std::string_view cultivate);
int TotalLevel(std::string_view cultivate);

struct WeaponSkill {
  int id = 0, lv = 0, cap = 0;
};
/// Reads "position:skill:level:cap|...".
std::array<WeaponSkill, 2> SkillsOfWeapon(std::string_view skill_info);
/// The total level from which a skill can be learned: a later one if the other is learned already.
int LearningLevel(const WeaponInfoProp& weapon, const WeaponSkill& other);
/// The next total level at which the skills' cap rises.
std::optional<int> NextCapLevel(const WeaponInfoProp& weapon, int allLv);
/// Returns 0 if the weapon has no skill for this general.
int ExclusiveSkill(const WeaponInfoProp& weapon, int general);

struct SkillPointStep {
  int lv = 0, points = 0;
};
/// Returns the first step again once all points are earned.
SkillPointStep NextSkillPoints(const WeaponInfoProp& weapon, int earned);

/// The description of a skill that nobody wears. It may read "words{...}words|prefix:formula".
std::string LocalSkillText(const std::string& desc, int level);

/// A property with its rolled value.
struct QuenchedValue {
  WeaponWashInfo row;
  int value = 0;

  /// Returns 0 (white) to 5 (gold), by where the value lies in its range.
  int Grade() const;
  std::string ValueText() const;
  std::string CapText() const;
};
/// Reads "place:property:value|...", five at most.
std::vector<QuenchedValue> QuenchedValues(std::string_view text);

}  // namespace game
