#pragma once
#include <algorithm>
#include <memory>
#include <vector>

namespace game {

class PersonModel;
/// A unit of the star boss's field has the model of any unit, without life, skills or attributes.
using PersonLotModel = PersonModel;

/// Who stands on the field of the star boss.
struct PlayerLotData {
  static constexpr int kStarField = 11;  // the place

  explicit PlayerLotData(int sceneId) : sceneId(sceneId) {}

  int sceneId;
  std::vector<int> attIds;                                            // generals, each once
  int bossId = 0;                                                     // an NPC; 0 = no boss
  std::vector<std::shared_ptr<PersonLotModel>> attackers, defenders;  // made by the field

  void AddList(int general) {
    if (std::ranges::count(attIds, general) == 0) attIds.push_back(general);
  }
};

}  // namespace game
