#pragma once
#include <vector>

#include "engine/objects/Owner.h"

namespace game {

class Battlefield3D;
class Person;
struct GeneralInfo;
enum class Team;

/// Adds up the damage that each general of a side deals. That of a summoned unit goes to its
/// caller.
class Statistics final : public engine::Owner {
 public:
  struct PersonStatistics {
    const GeneralInfo* generalInfo = nullptr;
    int cardId = 0;  // 0 for an NPC
    int quality = 0, lv = 0;
    int damage = 0;
  };

  /// Begins to count for the units that the side has now.
  void StartFight(Battlefield3D& fight, Team team);
  const std::vector<PersonStatistics>& personStatistics() const { return records; }

 private:
  void Count(const Person& dealer, int damage);

  std::vector<const Person*> units;  // in the order of the records
  std::vector<PersonStatistics> records;
};

}  // namespace game
