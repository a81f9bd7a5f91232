#pragma once
#include <functional>
#include <map>
#include <vector>

#include "app/text/ItemData.h"
#include "net/messages/Classes.h"

namespace game::world {

class Visit;
struct Power;
struct Side;

/// What the features have asked to be called for beside their requests. `Handlers` tells of each.
struct Hooks {
  using Step = std::function<void(Visit&)>;
  using Bonus = std::function<void(const Visit&, const ProtocolBuf::Gbagitem&,
                                   ProtocolBuf::Generalinfo_Pb&, Power&)>;
  using SideBonus = std::function<void(const Visit&, Side&)>;
  using Gain = std::function<void(const ItemData&, Visit&)>;
  using Payment = std::function<void(int gold, Visit&)>;

  std::vector<Step> starts, logins, days, beats, changes;
  std::vector<Bonus> bonuses;
  std::vector<SideBonus> sideBonuses;
  std::vector<Gain> gains;
  std::vector<Payment> payments;
};

}  // namespace game::world
