#pragma once
#include <string>
#include <vector>

#include "cards/model/CardInfo.h"
#include "cards/model/skills/SkillTextFormula.h"
#include "net/messages/Battle.pb.h"

namespace game {

// A general's attributes in words.

/// Returns the name of a row of the table "effect"; empty if there is no such row.
std::string AttributeName(int id);

/// Returns "近战", "中程" or "远程".
std::string ReachName(int atk_distance);

/// A secondary attribute: its level, and what that means in a fight.
struct AttributeLine {
  std::string name, say;
};
std::vector<AttributeLine> SecondaryAttributes(const ProtocolBuf::Generalinfo_Pb& stats,
                                               const CardInfo& card);

/// Works out skill texts with the attributes that the server has told.
SkillTextFormula FormulaOf(const ProtocolBuf::Generalinfo_Pb& stats);

/// Sets one entry of "skill:level|...", or appends it.
std::string WithSkillLevel(std::string_view levels, int skill, int level);

/// The members of a line-up as they stand on the field, from the left.
std::vector<int> InStandingOrder(const std::vector<int>& members);

}  // namespace game
