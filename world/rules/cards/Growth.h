#pragma once
#include <array>

#include "world/Visit.h"
#include "world/rules/cards/OwnEquipment.h"

namespace game::world {

/// What a card has gained beside the fields of its record. It is kept in the role's notes.
struct Growth {
  struct Piece {
    int quality = 1, lv = 1;
  };
  std::array<Piece, kOwnSlots> equipment;
  /// The levels in the order of the general's skills at his rebirth. Skills beyond the end have
  /// level 1.
  std::vector<int> skillLevels;
  int starExp = 0;

  int SkillLevel(size_t index) const { return index < skillLevels.size() ? skillLevels[index] : 1; }
};

/// Returns the growth of a card that nobody has worked on: new, reset or just reborn.
Growth FirstGrowth(Rows& rows, int card);
Growth GrowthOf(const Visit& visit, const ProtocolBuf::Gbagitem& card);
/// The same as it is saved, to tell cards apart.
std::string GrowthText(const Visit& visit, int record);
void SetGrowth(Visit& visit, int record, const Growth& growth);
/// Forgets a card that is gone.
void ForgetGrowth(Visit& visit, int record);

int RebirthOf(int card);

struct OwnSkill {
  int id = 0, lv = 0;
};
/// Returns the skills that a card has at its quality.
std::vector<OwnSkill> SkillsOf(Rows& rows, int card, const Growth& growth);
/// Returns "skill:level|...".
std::string SkillText(const std::vector<OwnSkill>& skills);

/// The rows of a piece of equipment, and of its level.
std::optional<Row> PieceRow(Rows& rows, int slot, Growth::Piece piece);
std::optional<Row> EnhanceRow(Rows& rows, int slot, Growth::Piece piece);
std::optional<Row> SkillLevelRow(Rows& rows, int level, int rebirth);

}  // namespace game::world
