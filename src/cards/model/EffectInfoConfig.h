#pragma once
#include "app/tables/Tables.h"
#include "engine/text/Numbers.h"

namespace game {

/// An attribute that things raise or lower: what it is called, and how its values are written.
struct EffectInfoConfig {
  static constexpr TableSpec spec{.name = "effect", .key = "id"};

  // What buildings and the like raise
  static constexpr int ID_Coin = 58, ID_Friendship = 59, ID_UnionShare = 60, ID_HonorPoint = 61,
                       ID_StrengthenCard = 62, ID_CardExp = 63, ID_Mastery = 64;

  int id = 0;
  std::string name;
  std::string effect;
  int value_type = 0;  // 2 = values are shares of 1, shown as percentages
  int type = 0;        // 1 = raises, anything else lowers
  std::string target;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("effect", effect);
    row("value_type", value_type);
    row("type", type);
    row("target", target);
  }

  /// Returns "+15%".
  std::string GetValueDes(float value) const {
    const std::string amount = value_type == 2 ? NumberText(value * 100) + "%" : NumberText(value);
    return (type == 1 ? "+" : "-") + amount;
  }
  /// Returns "暴击+15%".
  std::string GetDesc(float value) const { return name + GetValueDes(value); }
};

struct EffectInfoList {
  static std::optional<EffectInfoConfig> GetAttributeInfoById(int id) {
    return Find<EffectInfoConfig>(id);
  }
};

/// What a stone may bear beside its attribute. Several together make a rune word.
struct General_stone_affixConfig {
  static constexpr TableSpec spec{.name = "general_stone_affix", .key = "id"};
  int id = 0;
  std::string name;
  std::vector<int> in_rune;  // the rune words that it belongs to
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("in_rune", in_rune);
  }
};

struct General_stone_affixInfoList {
  static std::optional<General_stone_affixConfig> GetAffixInfoById(int id) {
    return Find<General_stone_affixConfig>(id);
  }
  static std::vector<General_stone_affixConfig> GetAllAff() {
    return All<General_stone_affixConfig>();
  }
};

}  // namespace game
