#pragma once
// What an advance or a rebirth asks of a card, and what it brings.
#include "cards/model/CardModel.h"
#include "cards/model/equipment/EquipmentInfo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {

/// `CardInfo::up_q_type` of an advance that is an awakening.
inline constexpr std::string_view kAwakening = "2";
inline constexpr int kOwnPieces = 5;

struct OwnPiece {
  EquipmentInfo row;
  int lv = 0;
};
/// The five pieces of a card's own equipment, without those that have no row.
std::vector<OwnPiece> OwnEquipment(const ProtocolBuf::Resgetgeneral_Pb& details);
/// How many of them are above this quality, or of it and at their highest level.
int CountReadyEquipment(const ProtocolBuf::Resgetgeneral_Pb& details, int quality);
/// The quality that the least of them has to reach for that. Pieces pass over some qualities of
/// cards: it is then the next one above, at any level.
int QualityOfReadyEquipment(const ProtocolBuf::Resgetgeneral_Pb& details, int quality);
/// How many skills of "skill:level|..." have at least this level.
int CountReadySkills(std::string_view skills, int level);

/// The cost of the next step; empty if it is free.
Items UpgradeCost(const CardInfo& card);
/// The row that the card becomes; null at the end of its path.
const CardInfo* NextRow(const CardInfo& card);

/// A card's power at a level if it had another row.
int ScoreAfter(const CardModel& card, const CardInfo& next, int level);

// What an awakening brings. Reborn cards gain neither.

/// Returns null if no skill begins at that quality.
const SkillInfo* AwakenedSkill(const CardInfo& before, const CardInfo& after);
bool AwakensStoneSlot(const CardInfo& before, const CardInfo& after);

}  // namespace game
