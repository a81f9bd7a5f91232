/*
 * Replaces the arithmetic in braces within a skill's description by its result. ReplaceSkillString
 * gathers a table from words to numbers, then evaluates the first formula left in the text and
 * writes the result over each copy of it, until no opening brace remains. A Formula reads its text
 * once from left to right by recursive descent: sums of products of factors, a factor being a
 * number, a word or a bracketed sum. These steps move one shared position, which must end up at
 * the end of the text.
 */
#include "cards/model/skills/SkillTextFormula.h"

#include <unordered_map>

#include "app/tables/Settings.h"
#include "app/text/Localization.h"
#include "cards/model/CardInfo.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

/// The texts that name the attributes, in the server's order.
constexpr std::array<TextId<>, SkillTextFormula::kAttributes> kAttributeTexts{
    TextId{101}, TextId{116}, TextId{118}, TextId{123}, TextId{138}, TextId{139},
    TextId{140}, TextId{141}, TextId{128}, TextId{130}, TextId{132}, TextId{119},
    TextId{142}, TextId{117}, TextId{136}, TextId{114}};
constexpr TextId kLevelText{230};

using Words = std::unordered_map<std::string, float>;

/// Numbers in texts have seven digits. Every step of a formula is rounded to them, so that 24.99999
/// never stands where 25 does.
float SevenDigits(float value) { return ToFloat(NumberText(value)); }

std::string WithoutBlanks(std::string text) {
  std::erase(text, ' ');
  return text;
}

/// Works out one formula. Where a number is missing, the rest counts.
class Formula {
 public:
  Formula(std::string_view text, const Words& words) : text(text), words(words) {}

  /// Returns nothing if it holds no number, or a bracket without its other half.
  std::optional<float> Value() {
    const auto value = Sum();
    // A stray ')' or a missing operator, as in "2(3)", stops the reading early, and an unclosed
    // bracket puts the position past the end. Either way it differs from the size.
    return at == text.size() ? value : std::nullopt;
  }

 private:
  static constexpr int kDeepest = 50;  // brackets within brackets

  std::optional<float> Sum() {
    std::optional<float> sum;
    do {
      // For "2-3*4" the first round adds 2 and the second adds -12, because Factor consumes the
      // minus; that also makes each round move on. In "4+" the missing term is skipped and 4
      // remains.
      if (const auto term = Product()) sum = sum.value_or(0) + *term;
    } while (Take('+') || Next() == '-');  // a minus belongs to what follows it
    if (sum) sum = SevenDigits(*sum);
    return sum;
  }

  std::optional<float> Product() {
    std::optional<float> product;
    do {
      if (const auto factor = Factor()) product = product.value_or(1) * *factor;
    } while (Take('*'));
    if (product) product = SevenDigits(*product);
    return product;
  }

  std::optional<float> Factor() {
    float sign = 1;
    while (Take('-')) sign = -sign;
    auto value = Next() == '(' ? Bracket() : Number();
    if (value) *value *= sign;
    return value;
  }

  std::optional<float> Bracket() {
    // The fifty-first nested bracket stays unread, so the one around it misses its ')' and the
    // whole formula fails. This bounds the recursion.
    if (++depth > kDeepest || !Take('(')) return {};
    const auto value = Sum();
    if (!Take(')')) at = std::string_view::npos;
    --depth;
    return value;
  }

  std::optional<float> Number() {
    const size_t end = std::min(text.find_first_of("+-*()", at), text.size());
    const std::string number = WithoutBlanks(std::string(text.substr(at, end - at)));
    at = end;
    const auto word = words.find(number);
    return word != words.end() ? word->second : ParseFloat(number);
  }

  char Next() {
    while (at < text.size() && text[at] == ' ') ++at;
    return at < text.size() ? text[at] : '\0';
  }
  bool Take(char expected) {
    if (Next() != expected) return false;
    ++at;
    return true;
  }

  std::string_view text;
  // Only a reference, so the table must outlive the Formula. FormulaToValue passes a temporary,
  // which lives just until the end of its statement.
  const Words& words;
  size_t at = 0;
  int depth = 0;
};

// Values from 10 upwards lose their decimals unless a percent sign follows: 450 is written as a
// whole number, while 12.5 before a percent sign uses the pattern 0.0 if decimals is 1.
std::string Shown(float value, bool isPercent, int decimals) {
  if (!isPercent && std::abs(value) >= 10) return std::to_string(ToInt32(value));
  return Format("{0:0." + std::string(size_t(decimals), '0') + "}", value);
}

void ReplaceAll(std::string& text, const std::string& from, const std::string& to) {
  // Steps over the inserted text, so it is not searched again. The search text must not be empty,
  // since that matches everywhere and the loop would not end.
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
    text.replace(at, from.size(), to);
  }
}

}  // namespace

// The order must match kAttributeTexts, whose entry i names attributes[i].
SkillTextFormula::SkillTextFormula(const CardInfo& card)
    : attributes{float(card.atk),  float(card.red),     float(card.def),     float(card.m_def),
                 card.dodge,       card.block,          card.crit,           card.quickness,
                 card.atk_get_red, card.cure,           card.heal,           card.sunder,
                 card.penetrate,   float(card.get_red), card.critical_block, card.crit_damage} {}

SkillTextFormula::SkillTextFormula(const CardInfo& card, int level) : SkillTextFormula(card) {
  const auto levels = float(level != 0 ? level : DBConfig::GetInt("max_lv") - 1);
  // Only the first two attributes grow with the level; the others stay as the card has them.
  attributes[0] += card.atk_add * levels;
  attributes[1] += card.red_add * levels;
}

SkillTextFormula::SkillTextFormula(std::span<const int, kAttributes> values) {
  std::ranges::copy(values, attributes.begin());
}

std::optional<float> SkillTextFormula::FormulaToValue(const std::string& formula, int skillLevel) {
  return Formula(formula, {{WithoutBlanks(Text(kLevelText)), float(skillLevel)}}).Value();
}

std::string SkillTextFormula::ReplaceSkillString(const std::string& description) const {
  return ReplaceSkillString(description, DBConfig::GetInt("HandBookSkillLv"));
}

std::string SkillTextFormula::ReplaceSkillString(const std::string& description, int skillLevel,
                                                 int decimals) const {
  if (description.find('{') == std::string::npos) return description;
  Words words{{WithoutBlanks(Text(kLevelText)), float(skillLevel)}};
  for (size_t i = 0; i < kAttributes; ++i) {
    words.emplace(WithoutBlanks(Text(kAttributeTexts[i])), SevenDigits(attributes[i]));
  }

  std::string text = description;
  for (size_t open; (open = text.find('{')) != std::string::npos;) {
    const size_t close = text.find('}');
    const bool isWhole = close != std::string::npos && close > open;
    const std::string formula = isWhole ? text.substr(open + 1, close - open - 1) : "";
    const auto value = Formula(formula, words).Value();
    if (!value) {
      Debugger::LogError("技能公式出错:" + description);
      // Earlier formulas may already be replaced in text, so the untouched description is
      // returned.
      return description;
    }
    const bool isPercent = close + 1 < text.size() && text[close + 1] == '%';
    ReplaceAll(text, "{" + formula + "}", Shown(*value, isPercent, decimals));
  }
  return text;
}

}  // namespace game
