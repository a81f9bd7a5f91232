#pragma once
#include "app/session/BaseModel.h"
#include "app/tables/Tables.h"

namespace game {

/// The bonus of a card whose stones bear certain affixes in a certain order.
struct rune_wordConfig {
  static constexpr TableSpec spec{.name = "rune_word", .key = "id"};
  int id = 0;
  std::string name;
  int effect = 0, value = 0;  // an attribute, and by how much it rises
  int score = 0;
  std::string affix;  // slot by slot, 0 for an empty one: "3|1|0"
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("effect", effect);
    row("value", value);
    row("score", score);
    row("affix", affix);
  }
};

struct rune_word_info {
  static std::optional<rune_wordConfig> Getrune_wordConfigById(int id) {
    return Find<rune_wordConfig>(id);
  }
  static std::vector<rune_wordConfig> GetAllRuneWord() { return All<rune_wordConfig>(); }
};

/// What the stone screens of a general tell each other.
class StoneHomeModel final : public BaseModel {
 public:
  static constexpr uint8_t kSlotChosen = 5;
  Event<uint8_t, int> RefleshUI;  // `kSlotChosen` with the slot, or with -1 when the panel closes
  Event<int, int> SelectUpStone;  // a record of the bag, and how many of it
};

}  // namespace game
