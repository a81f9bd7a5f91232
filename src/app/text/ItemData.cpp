#include "app/text/ItemData.h"

#include "app/log/Debugger.h"
#include "app/text/TextParts.h"
#include "engine/text/Format.h"

namespace game {

using namespace engine;

std::string NameOf(ItemType type) {
  static const std::unordered_map<int, const char*> names{{1, "Coin"},
                                                          {2, "Gold"},
                                                          {3, "Exp"},
                                                          {4, "Lv"},
                                                          {5, "VipLv"},
                                                          {6, "VipExp"},
                                                          {7, "VipTime"},
                                                          {8, "Prop"},
                                                          {9, "Action"},
                                                          {10, "Card"},
                                                          {11, "Stone"},
                                                          {12, "StrengthenCard"},
                                                          {13, "CardLibCapacity"},
                                                          {14, "Chest"},
                                                          {15, "Friendship"},
                                                          {16, "Score"},
                                                          {17, "BossBattleTimes"},
                                                          {18, "Skin"},
                                                          {19, "SkinChip"},
                                                          {20, "GeneralSoul"},
                                                          {21, "UnionShare"},
                                                          {22, "UnionExp"},
                                                          {23, "RechargeGold"},
                                                          {24, "CarrySupply"},
                                                          {25, "EscortExp"},
                                                          {26, "SkillPoint"},
                                                          {27, "CardLevelUpStone"},
                                                          {28, "CardNewEquip"},
                                                          {29, "UnionJiFen"},
                                                          {30, "UnionTech"},
                                                          {31, "UnionAction"},
                                                          {32, "HonorPoint"},
                                                          {33, "Feats"},
                                                          {34, "Achievement"},
                                                          {35, "KingTab"},
                                                          {36, "KingSupply"},
                                                          {37, "Mastery"},
                                                          {38, "CityExp"},
                                                          {39, "StateWarPower"},
                                                          {41, "PropDialDouble"},
                                                          {42, "StarSoulCoin"},
                                                          {43, "CarnivalCoin"},
                                                          {1000, "Genre"},
                                                          {1035, "CountryWarSoul"}};
  const auto found = names.find(static_cast<int>(type));
  return found == names.end() ? std::to_string(static_cast<int>(type)) : found->second;
}

bool ItemData::IDValid(ItemType type) {
  switch (type) {
    case ItemType::Prop:
    case ItemType::Card:
    case ItemType::Stone:
    case ItemType::StrengthenCard:
    case ItemType::Chest:
    case ItemType::SkinChip:
    case ItemType::CarrySupply:
    case ItemType::CardLevelUpStone:
    case ItemType::CardNewEquip:
      return true;
    default:
      return false;
  }
}

std::string ItemData::ToString() const {
  return Format("type={0},id={1},num={2}", NameOf(type), id, num);
}

Items ParseItems(std::string_view text, BrokenEntries broken) {
  Items items;
  if (text == "0") return items;  // how servers write "nothing"
  for (const std::string& entry : SplitText(text)) {
    const TextParts fields(entry, ':');
    if (fields.IsInt(0) && fields.IsInt(1) && fields.IsInt(2)) {
      items.emplace_back(fields.Int(0), fields.Int(1), fields.Int(2));
      continue;
    }
    Debugger::LogWarning(Format("\"{0}\" is no item in \"{1}\"", entry, text));
    if (broken == FailAsAWhole) return {};
  }
  return items;
}

}  // namespace game
