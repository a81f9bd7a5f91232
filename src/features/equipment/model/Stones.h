#pragma once
#include <array>

#include "cards/model/equipment/StoneHomeModel.h"
#include "player/model/PropInfo.h"
#include "player/model/PropWarehouseModel.h"

namespace game {

inline constexpr int kStoneSlots = 3;

/// The stones that a card wears, and the rune word that they spell.
struct WornStones {
  /// Reads "slot:stone|...". Entries without a slot from 1 to 3, or without a row, are left out.
  static WornStones Parse(std::string_view text);

  std::array<std::optional<StoneInfo>, kStoneSlots> stones;

  int Affix(size_t slot) const { return stones[slot] ? stones[slot]->affix : 0; }
  std::optional<rune_wordConfig> RuneWord() const;
  /// The rune words that use one of the affixes, each once.
  std::vector<rune_wordConfig> Candidates() const;
  /// What a rune word gives with these stones.
  float ValueOf(const rune_wordConfig& word) const;
};

std::string AffixName(int affix);
/// Returns "攻击 20" with the pattern "{0} {1}"; for a general's own stone, the skill and its
/// replacement.
std::string StoneEffect(const StoneInfo& stone, const char* pattern);

/// A stack of stones in the bag.
struct StoneStack {
  PropRecord record;
  StoneInfo row;
};
/// Returns the stones in the order of the bag; affix 0 stands for any.
std::vector<StoneStack> StonesInBag(int affix);
/// The picker's order: by attribute, common stones first, the higher level first.
void SortForSetting(std::vector<StoneStack>& stones);

}  // namespace game
