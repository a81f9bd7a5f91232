#pragma once
#include <concepts>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// The kinds of things that a player can own, win or pay with.
enum class ItemType : int {
  Coin = 1,
  Gold = 2,
  Exp = 3,
  Lv = 4,
  VipLv = 5,
  VipExp = 6,
  VipTime = 7,
  Prop = 8,
  Action = 9,
  Card = 10,
  Stone = 11,
  StrengthenCard = 12,
  CardLibCapacity = 13,
  Chest = 14,
  Friendship = 15,
  Score = 16,
  BossBattleTimes = 17,
  Skin = 18,
  SkinChip = 19,
  GeneralSoul = 20,
  UnionShare = 21,
  UnionExp = 22,
  RechargeGold = 23,
  CarrySupply = 24,
  EscortExp = 25,
  SkillPoint = 26,
  CardLevelUpStone = 27,
  CardNewEquip = 28,
  UnionJiFen = 29,
  UnionTech = 30,
  UnionAction = 31,
  HonorPoint = 32,
  Feats = 33,
  Achievement = 34,
  KingTab = 35,
  KingSupply = 36,
  Mastery = 37,
  CityExp = 38,
  StateWarPower = 39,
  PropDialDouble = 41,
  StarSoulCoin = 42,
  CarnivalCoin = 43,
  Genre = 1000,  // a whole kind of reward; the id holds that kind's number
  CountryWarSoul = 1035,
};

/// Returns the enumerator's name, or the number of a value without a name.
std::string NameOf(ItemType type);

/// One reward, cost or drop: a kind, the row of that kind, and how many.
struct ItemData {
  ItemType type{};
  int id = 0;
  int num = 0;
  int odds = 0;  // the chance of a reward in percent; 0 = not stated

  ItemData() = default;
  ItemData(ItemType type, int id, int num, int odds = 0)
      : type(type), id(id), num(num), odds(odds) {}
  ItemData(std::integral auto type, int id, int num, int odds = 0)
      : ItemData(static_cast<ItemType>(type), id, num, odds) {}

  /// Returns whether the ids of a kind select rows of a table.
  static bool IDValid(ItemType type);
  std::string ToString() const;
  friend bool operator==(const ItemData&, const ItemData&) = default;
};

using Items = std::vector<ItemData>;

enum BrokenEntries { FailAsAWhole, SkipBroken };

/// Reads "kind:id:count|...". One broken entry spoils the whole text, unless the rest is wanted.
Items ParseItems(std::string_view text, BrokenEntries broken = FailAsAWhole);

}  // namespace game
