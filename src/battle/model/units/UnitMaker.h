#pragma once
#include "battle/model/units/PersonModel.h"
#include "net/messages/Classes.h"

// Makes the models of units. Each returns null, and logs why, when a row that it needs is missing
// or its numbers cannot fight; a skill without an asset is left out.
namespace game {

/// Makes a unit from the record that a server has computed for a general.
std::shared_ptr<PersonModel> CreatePersonModel(Team team, const ProtocolBuf::Generalinfo_Pb& record,
                                               bool isLeader);
/// The same with one more skill behind all others, unless that is 0.
std::shared_ptr<PersonModel> CreateMilitaryPersonModel(Team team,
                                                       const ProtocolBuf::Generalinfo_Pb& record,
                                                       bool isLeader, int propSkill);

/// Makes a unit from the row of an NPC, whose skills are at level 1.
std::shared_ptr<PersonModel> CreatePersonModel(Team team, const NpcInfo& npcInfo);
/// The same with one more skill before all others, unless that is 0.
std::shared_ptr<PersonModel> CreateMilitaryPersonModel(Team team, const NpcInfo& npcInfo,
                                                       int skillid);

/// The shortest reach first, then by the general's number.
void SortPersonModelByDistance(PersonModels& models);

}  // namespace game
