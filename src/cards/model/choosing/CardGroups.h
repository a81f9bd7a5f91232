#pragma once
#include "cards/model/CardModel.h"

namespace game {

/// How a list of cards is arranged.
enum class GROUP_TYPE { Country = 0, Profession = 1, Quality = 2, Level = 3 };

/// A line of a card list. The first line of a group also has its title, in place of its first card.
struct CardGroupItemBag {
  std::string title = {};
  std::string icon = {};  // the sprite beside the title
  CardRecords cms = {};
  bool isTitle = false;
};
using CardLines = std::vector<CardGroupItemBag>;

// Both orders put reborn cards first and material last, then go by quality, or by level for
// `GROUP_TYPE::Level`.

/// Members of line-ups come before all others; of equal cards, the lower general and record.
void SortForBag(CardRecords& cards, GROUP_TYPE grouping);
/// Puts the higher general first among equal cards, then the higher record.
void SortForPicker(CardRecords& cards, GROUP_TYPE grouping);

/// Cuts sorted cards into lines. The first line of each country or profession has a title.
CardLines GroupCards(const CardRecords& cards, GROUP_TYPE grouping, int perLine);

/// The name of a group: a country, profession or quality, or the ten levels from `key` on.
std::string GetTitleById(int key, GROUP_TYPE grouping);

}  // namespace game
