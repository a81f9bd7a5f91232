#include "world/make/SkillWords.h"

#include "engine/text/Numbers.h"

namespace game::world {
namespace {

using WordNumbers = std::map<std::string, int, std::less<>>;

constexpr int kQualitiesOfCalledBeings = 18;

/// Numbers the words one after another; a "-" leaves a number out.
WordNumbers Counted(int first, const std::string& words) {
  WordNumbers numbers;
  std::istringstream list(words);
  for (std::string word; list >> word; ++first) {
    if (word != "-") numbers[word] = first;
  }
  return numbers;
}

WordNumbers ArgumentWords() {
  WordNumbers all = Counted(1, "Self Other All");
  all.merge(Counted(1, "Physical Magic Holy"));
  all.merge(Counted(0,
                    "UnderFeet Foot Lefthand Righthand Body BodyDummy Head HeadDummy Projectile "
                    "Weapon1 Weapon2 Bip001 Chest"));
  const WordNumbers attributes = Counted(
      0,
      "AttackDamage AttackInterval AttackSpeedUpPercent AttackSpeedUpLevel HitPercent HitLevel "
      "DodgePercent DodgeLevel BlockPercent BlockLevel CritPercent CritLevel "
      "CritAdditionPercent CritAdditionLevel HpMax HpRegeneration - - PhysicalResistance "
      "PhysicalResistanceBreakPercent PhysicalResistanceBreakLevel "
      "PhysicalResistanceBreakFixedValue PhysicalDamageReduction MagicResistance "
      "MagicResistanceBreakPercent MagicResistanceBreakLevel MagicResistanceBreakFixedValue "
      "MagicDamageReduction SuckBloodPercent SuckBloodLevel HealingPercent HealingLevel "
      "BeHealingAddPercent BeHealingAddLevel BeHealingSubPercent BeHealingSubLevel "
      "CriticalBlockPercent CriticalBlockLevel");
  for (const auto& [name, place] : attributes) {
    all[name + "Bsc"] = 2 * place + 1;
    all[name + "Pct"] = 2 * place + 2;
  }
  return all;
}

const WordNumbers& WordsOf(SkillWords list) {
  static const WordNumbers lists[] = {
      Counted(1,
              "Caster CasterHurter CasterKiller CasterAttackTarget All Frontest Backest Rd "
              "MaxAttri MinAttri CasterRound CasterRoundIncCaster MaxHpPercent MinHpPercent "
              "Trigger TriggerOutSelf Other CasterAttackTargetQuality TriggerOutDied "
              "CasterAttackRound CasterAttackRoundIncTarget CasterRoundRd CasterOutRd "
              "TriggerRound TriggerRoundIncTrigger CasterFront FrontestMultiple BackestMultiple "
              "FrontestMultipleRdOne BackestMultipleRdOne FrontestRound BackestRound "
              "FarestOutRadius FarestInRadius OneComboPerson AllComboPerson Creator Profession"),
      Counted(1,
              "Carrier Creator All Frontest Backest Rd MaxAttri MinAttri CarrierRound "
              "CarrierRoundIncCarrier Other AttackTarget CarrierAttackTargetRound"),
      Counted(1,
              "Caster CasterHurter CasterKiller CasterAttackTarget All FrontestPerson "
              "BackestPerson Rd MaxAttri MinAttri MostPersonInRange EstCaster - - Trigger "
              "CasterCenterRangeRd CasterFrontRangeRd CasterBackRangeRd"),
      Counted(1, "Self SelfOne Target OtherOne Teammate All"), ArgumentWords()};
  return lists[size_t(list)];
}

std::string FieldWithNumbers(std::string_view field) {
  if (const auto number = NumberOf(SkillWords::Arguments, field)) return std::to_string(*number);
  if (!field.starts_with('@')) return std::string(field);
  std::string rows;
  for (int quality = 1; quality <= kQualitiesOfCalledBeings; ++quality) {
    rows +=
        (quality > 1 ? "|" : "") + std::to_string(engine::ToInt(field.substr(1)) * 100 + quality);
  }
  return rows;
}

}  // namespace

std::optional<int> NumberOf(SkillWords list, std::string_view word) {
  const WordNumbers& words = WordsOf(list);
  const auto found = words.find(word);
  return found == words.end() ? std::nullopt : std::optional(found->second);
}

std::string WithNumbers(std::string_view arguments) {
  std::string all;
  while (true) {
    const size_t end = arguments.find_first_of(",|:");
    all += FieldWithNumbers(arguments.substr(0, end));
    if (end == arguments.npos) return all;
    all += arguments[end];
    arguments.remove_prefix(end + 1);
  }
}

}  // namespace game::world
