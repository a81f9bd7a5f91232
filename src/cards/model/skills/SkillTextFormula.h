#pragma once
#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game {

struct CardInfo;

/// Descriptions of skills with their formulas worked out for a general:
/// "造成{攻击*0.5+等级*20}点伤害" becomes "造成450点伤害". A formula knows numbers, "+", "-", "*",
/// brackets, and words for the level of the skill and the attributes of the general.
class SkillTextFormula {
 public:
  static constexpr size_t kAttributes = 16;

  /// Uses the attributes that a card begins with.
  explicit SkillTextFormula(const CardInfo& card);
  /// Uses those that it has grown to at a level; 0 means the highest.
  SkillTextFormula(const CardInfo& card, int level);
  /// Uses those that the server worked out, in its order: attack, life, resistance and so on.
  explicit SkillTextFormula(std::span<const int, kAttributes> values);

  /// Small values are shown with so many decimals. A description that is wrong stays as it is, and
  /// is logged.
  std::string ReplaceSkillString(const std::string& description, int skillLevel,
                                 int decimals = 1) const;
  /// Writes the values of the level at which the handbook shows skills.
  std::string ReplaceSkillString(const std::string& description) const;
  /// Returns the value of a formula that names no attribute, or nothing if it is wrong.
  static std::optional<float> FormulaToValue(const std::string& formula, int skillLevel);

 private:
  std::array<float, kAttributes> attributes{};
};

}  // namespace game
