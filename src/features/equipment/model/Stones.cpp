/*
 * Turns the packed text of a card's stones into table rows by slot, and matches their affixes with
 * rune words. WornStones::Parse comes first, and the other methods work on the slots it filled.
 * The free functions word a stone's effect and list and sort the stones of the bag for choosing.
 */
#include "features/equipment/model/Stones.h"

#include "app/Toolkit.h"
#include "app/tools/OrderBy.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/equipment/model/Attributes.h"

namespace game {

// "1:501|3:502" fills the first and third slot and leaves the second empty. If a slot is named
// twice, the later entry counts.
WornStones WornStones::Parse(std::string_view text) {
  WornStones worn;
  for (const TextParts& entry : TextParts::Entries(text)) {
    const int slot = entry.Int(0), stone = entry.Int(1);
    if (stone > 0 && slot >= 1 && slot <= kStoneSlots)
      worn.stones[size_t(slot - 1)] = Find<StoneInfo>(stone);
  }
  return worn;
}

std::optional<rune_wordConfig> WornStones::RuneWord() const {
  // The order of the slots matters, and an empty slot counts as 0: affixes 4, none and 7 give
  // "4|0|7".
  const std::string key = Format("{0}|{1}|{2}", Affix(0), Affix(1), Affix(2));
  std::optional<rune_wordConfig> formed;  // the last row with these affixes counts
  for (const rune_wordConfig& word : rune_word_info::GetAllRuneWord()) {
    if (word.affix == key && word.id > 0) formed = word;
  }
  return formed;
}

std::vector<rune_wordConfig> WornStones::Candidates() const {
  std::vector<rune_wordConfig> words;
  for (size_t slot = 0; slot < kStoneSlots; ++slot) {
    const auto affix = General_stone_affixInfoList::GetAffixInfoById(Affix(slot));
    if (!affix) continue;
    for (const int id : affix->in_rune) {
      const auto word = rune_word_info::Getrune_wordConfigById(id);
      // A word that several of the worn affixes share is found once for each, so its id is checked
      // before it is added.
      if (word && std::ranges::count(words, id, &rune_wordConfig::id) == 0) words.push_back(*word);
    }
  }
  return words;
}

// Stones that add 200 and 300 thousandths make half of the word's value: 20 for a value of 40.
// Empty slots add nothing.
float WornStones::ValueOf(const rune_wordConfig& word) const {
  int thousandths = 0;
  for (const auto& stone : stones) thousandths += stone ? stone->rune_add : 0;
  return float(thousandths) * 0.001f * float(word.value);
}

std::string AffixName(int affix) {
  const auto row = General_stone_affixInfoList::GetAffixInfoById(affix);
  return row ? row->name : "";
}

std::string StoneEffect(const StoneInfo& stone, const char* pattern) {
  // The value of an own stone is a pair of skill ids, not an amount, so `pattern` isn't used for
  // it. An id that is no number or has no skill leaves its side of the arrow empty.
  if (stone.type != StoneInfo::kOwnStone)
    return Format(pattern, AttributeName(stone.effect), stone.value);
  const TextParts skills(stone.value, ':');
  const auto name = [&](int index) {
    const SkillInfo* skill =
        skills.IsInt(index) ? SkillInfoList::GetSkillInfoById(skills.Int(index)) : nullptr;
    return skill ? skill->name : "";
  };
  return name(0) + "->" + name(1);
}

std::vector<StoneStack> StonesInBag(int affix) {
  std::vector<StoneStack> stones;
  for (const PropRecord& record :
       GetModel<PropWarehouseModel>().GetPropListByType(ItemType::Stone)) {
    const auto row = Find<StoneInfo>(record->item_id);
    // A record whose item has no stone row is left out, whatever the affix.
    if (row && (affix == 0 || row->affix == affix)) stones.push_back({record, *row});
  }
  return stones;
}

// The id settles what the other keys leave equal. Stacks of the same stone keep their order,
// because the sort is stable.
void SortForSetting(std::vector<StoneStack>& stones) {
  std::ranges::stable_sort(
      stones,
      OrderBy(Asc(&StoneInfo::effect), Asc(&StoneInfo::type), Desc(&StoneInfo::lv),
              Desc(&StoneInfo::quality), Asc(&StoneInfo::id)),
      &StoneStack::row);
}

}  // namespace game
