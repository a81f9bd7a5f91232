/*
 * Unpacks the texts that describe a divine weapon's positions, skills and quenched properties, and
 * answers what level or how many points come next. The functions keep no state and work from their
 * arguments and the tables. Lists are read in the order of their entries, and missing rows or
 * fields mostly become empty values, so that callers can show a weapon that is only partly
 * developed.
 */
#include "features/equipment/model/WeaponRules.h"

#include "app/Toolkit.h"
#include "cards/model/skills/SkillTextFormula.h"

namespace game {

int PICINT(int quality) {
  constexpr int kFrames[] = {0, 1, 2, 2, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5, 6, 6, 6, 6};
  // Qualities outside the table take its nearest end: 25 is read as 18 and gives frame 6.
  return kFrames[std::clamp<int>(quality, 0, std::size(kFrames) - 1)];
}

std::vector<WeaponCultivateProp> PositionsOf(std::string_view cultivate) {
  constexpr size_t kPositions = 4;
  std::vector<WeaponCultivateProp> rows;
  for (const TextParts& entry : TextParts::Entries(cultivate)) {
    if (rows.size() == kPositions) break;
    // An empty row keeps the later positions at their index, and its level of 0 adds nothing in
    // TotalLevel.
    rows.push_back(Find<WeaponCultivateProp>(entry.Int(1)).value_or(WeaponCultivateProp()));
  }
  return rows;
}

int TotalLevel(std::string_view cultivate) {
  int total = 0;
  for (const WeaponCultivateProp& row : PositionsOf(cultivate)) total += row.lv;
  return total;
}

std::array<WeaponSkill, 2> SkillsOfWeapon(std::string_view skill_info) {
  std::array<WeaponSkill, 2> skills;
  const auto entries = TextParts::Entries(skill_info);
  for (size_t i = 0; i < std::min(skills.size(), entries.size()); ++i) {
    // Field 0 is skipped, and the order of the entries decides the index. "1:20:3:10" gives skill
    // 20 at level 3 with cap 10; a missing entry leaves zeros.
    skills[i] = {entries[i].Int(1), entries[i].Int(2), entries[i].Int(3)};
  }
  return skills;
}

int LearningLevel(const WeaponInfoProp& weapon, const WeaponSkill& other) {
  // With activation levels 10 and 30, the answer is 10 while the other skill is unlearned and 30
  // afterwards.
  const size_t index = other.lv < 1 ? 0 : 1;
  return index < weapon.activate_skill_lv.size() ? weapon.activate_skill_lv[index] : 0;
}

std::optional<int> NextCapLevel(const WeaponInfoProp& weapon, int allLv) {
  const TextParts first(TextParts(weapon.skill, '|').Text(0), ':');
  for (const TextParts& rise : TextParts::Entries(first.Text(2), 'c', 'a')) {
    // The first threshold above `allLv` is taken, so the list has to rise. With 10, 20 and 30, a
    // level of exactly 20 gives 30.
    if (rise.Int(0) > allLv) return rise.Int(0);
  }
  return std::nullopt;
}

int ExclusiveSkill(const WeaponInfoProp& weapon, int general) {
  for (const TextParts& entry : TextParts::Entries(weapon.exclusively)) {
    if (entry.Int(1) == general) return entry.Int(0);
  }
  return 0;
}

// Each step's points are taken off in turn until one can't be paid. With "1:10|2:20", 15 earned
// points leave 5 after the first step, so the second is next; exactly 10 also leads to the second,
// and 30 pays for both.
SkillPointStep NextSkillPoints(const WeaponInfoProp& weapon, int earned) {
  const auto steps = TextParts::Entries(weapon.skill_point);
  for (const TextParts& step : steps) {
    earned -= step.Int(1);
    if (earned < 0) return {step.Int(0), step.Int(1)};
  }
  return steps.empty() ? SkillPointStep() : SkillPointStep{steps[0].Int(0), steps[0].Int(1)};
}

std::string LocalSkillText(const std::string& desc, int level) {
  const size_t bar = desc.find('|');
  std::string words = desc.substr(0, bar);
  const size_t open = words.find('{'), close = words.find('}');
  // A missing opening brace is caught as well, since npos is greater than any position of the
  // closing one.
  if (bar == std::string::npos || close == std::string::npos || close < open) return words;
  const std::string rule = desc.substr(bar + 1);
  // npos + 1 wraps round to 0, so without a colon the whole rule is the formula.
  const size_t prefixEnd = rule.find(':') + 1;  // 0 without a prefix
  const auto value = SkillTextFormula::FormulaToValue(rule.substr(prefixEnd), level);
  if (!value) return words;
  const std::string prefix = rule.substr(0, prefixEnd == 0 ? 0 : prefixEnd - 1);
  return words.replace(open, close - open + 1, prefix + NumberText(*value));
}

// In a range from 100 to 200, 110 is still grade 0, 111 is grade 1 and 150 is grade 3, having
// passed the shares 0.3 and 0.5. A value above the maximum gets 0, and so does any value with an
// empty row.
int QuenchedValue::Grade() const {
  const double range = double(row.max_value) - row.min_value;
  if (value <= row.min_value + 0.1 * range || value > row.max_value) return 0;
  int grade = 1;
  for (const double share : {0.3, 0.5, 0.7, 0.9}) grade += value >= row.min_value + share * range;
  return grade;
}

std::string QuenchedValue::ValueText() const {
  return Format(row.value_type == 1 ? "+{0}" : "+{0}%", value);
}

std::string QuenchedValue::CapText() const {
  return Format(row.value_type == 1 ? "({0})" : "({0}%)", row.max_value);
}

std::vector<QuenchedValue> QuenchedValues(std::string_view text) {
  constexpr size_t kMostProperties = 5;
  std::vector<QuenchedValue> values;
  for (const TextParts& entry : TextParts::Entries(text)) {
    if (values.size() == kMostProperties) break;
    // A property without a row keeps its rolled value beside an empty row, so the later ones don't
    // move up.
    values.push_back({Find<WeaponWashInfo>(entry.Int(1)).value_or(WeaponWashInfo()), entry.Int(2)});
  }
  return values;
}

}  // namespace game
