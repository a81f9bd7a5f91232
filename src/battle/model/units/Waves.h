#pragma once
#include <functional>

#include "battle/model/kinds/StartReplies.h"
#include "battle/model/units/PersonModel.h"

// Who fights in each kind of battle. Making a unit reads all its skills, so the units come as
// orders that the field carries out one at a time.
namespace game {

class PlayerData;

/// Makes one unit; returns null for one that cannot fight.
using UnitOrder = std::function<std::shared_ptr<PersonModel>()>;
using UnitOrders = std::vector<UnitOrder>;

/// Returns the attackers, the helper last. Also sets their goddess.
UnitOrders PrepareData_Attack(PlayerData& battle, const StartReplies& replies);

/// Returns the defenders of a wave; empty if its data is missing or makes no sense. Also sets their
/// goddess, and on wave 0 the number of waves.
UnitOrders PrepareData_Defend(PlayerData& battle, const StartReplies& replies, int round);

}  // namespace game
