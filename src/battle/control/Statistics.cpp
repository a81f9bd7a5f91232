/*
 * Notes the side's own generals at the start and adds the value of each later hit to the record of
 * its dealer, climbing from a summoned unit to its caller first.
 */
#include "battle/control/Statistics.h"

#include "battle/field/Battlefield3D.h"
#include "battle/unit/HpDamage.h"

namespace game {

void Statistics::StartFight(Battlefield3D& fight, Team team) {
  for (const Person* unit : fight.TeamOf(team)) {
    if (unit->isCall()) continue;
    const PersonModel& model = unit->personModel;
    units.push_back(unit);
    records.push_back({model.generalInfo, model.cardId(), model.quality(), model.lv});
  }
  On(fight.BattleEvent.HpDamage, [this](Person&, const HpDamage& hit) {
    if (Present(hit.creator)) Count(*hit.creator, hit.value());
  });
}

void Statistics::Count(const Person& dealer, int damage) {
  const Person* general = &dealer;
  while (general->isCall()) general = general->creator;
  const auto found = std::ranges::find(units, general);
  if (found == units.end()) return;  // of the other side, or of a later wave
  int& sum = records[size_t(found - units.begin())].damage;
  // Summed in 64 bits and capped at the largest `int`, so a long fight cannot turn the total
  // negative.
  sum = int(std::min<int64_t>(int64_t(sum) + damage, std::numeric_limits<int>::max()));
}

}  // namespace game
