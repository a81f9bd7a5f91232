#pragma once
#include <set>

#include "engine/objects/Owner.h"
#include "features/country_war/model/WarCommand.h"
#include "net/Messages.h"

namespace game {

/// The settings of the lanes. Each is at least 1, so that it can divide.
struct LaneRules {
  static LaneRules FromTable();

  int FullHealth(int building) const { return building == 0 ? big_build_red : small_build_red; }

  int big_build_red = 1, small_build_red = 1;
  // Seconds from a soldier's own tower to the enemy's tower, and to the enemy's home.
  int move_to_small_time = 1, move_to_big_time = 1;
  int npc_can_atk_time = 1;  // how long a fight mark lasts, and a new soldier cannot be tapped
};

/// Returns how many of its five fires burn on a building with this share of its health.
int FiresAt(float fill);

/// The state of the lanes: buildings, soldiers and who is being fought. Only a few soldiers of each
/// road are shown at a time; the others wait for a place. Views follow its events.
class LaneModel final : public engine::Owner {
 public:
  static constexpr int Max_Camp_Num = 15, Max_Road_Num = 5, kMostShown = 30;
  static constexpr double spanNpcCreateTime = 0.3;

  struct Army {
    int country = 0;
    std::array<int, kLaneBuildings> buildReds{};
    RoadLists waiting = {}, shown = {};

    int ShownCount() const { return int(shown[0].size() + shown[1].size() + shown[2].size()); }
    int GetRoadAllNpcNum(int road) const;
  };

  explicit LaneModel(LaneRules rules) : rules(rules) {}

  const LaneRules rules;
  Army a{1}, b{2};       // on the left and on the right
  bool isActive = true;  // nobody is shown anew while the field is hidden

  engine::Event<const CWNpcData&, bool> onShown;  // with whether his arrival is to be reported
  engine::Event<const std::string&> onHidden;
  engine::Event<const CWNpcData&> onHealth;
  engine::Event<const std::string&, int> onFightMark;  // for so many seconds; 0 ends it
  engine::Event<const Army&> onBuildingsHit;
  engine::Event<> onCounts;  // of the soldiers on some road

  const Army& EnemyOf(int country) const { return country == a.country ? b : a; }
  /// Returns whether the tower stands that this country's soldiers meet on a road.
  bool checkRed(int country, int road) const {
    return EnemyOf(country).buildReds[size_t(road)] > 0;
  }
  /// Returns how many soldiers are on their way to one of an army's buildings, or at it.
  int AttackersOf(const Army& army, int building) const;
  int ShownCount() const { return a.ShownCount() + b.ShownCount(); }

  // --- What the server says. News of a country that is not in this war is dropped.

  void InitBuildings(const Cwgames& state);
  void InitSoldiers(const Cwgames& state);
  /// Records joined by "|" are shown as places allow. With any other separator all are seen walking
  /// in. One that is known already, or gone, is left out.
  void CreateNpc(int country, std::string_view records, char separator);
  void SetBuilds(int country, std::string_view healths);
  /// With country 0 the player has beaten him. The server's word on the player's own opponent waits
  /// until the fight is over, or he turns to another.
  void DeadNpc(const std::string& id, int country);
  void SetNpcRed(const std::string& id, int red);
  void InFightState(const std::string& id, int start);
  void OutFightState(const std::string& id);

  // --- What happens on the field

  /// Removes a boss whose time is over.
  void DeleteNpc(const std::string& id);
  /// Called when a soldier who was seen walking in has arrived. Beyond the limits he goes back to
  /// waiting.
  void ItemRunBack(const std::string& id);
  void SetCurrentNpc(const std::string& id);
  const std::string& currentNpc() const { return opponent; }

  void Pause() { StopRoutines(); }
  /// Called after a fight: first `Regroup`, which sends soldiers beyond the limit back, then
  /// `FillUp`.
  void Regroup();
  void FillUp();

 private:
  struct Place {
    Army* army = nullptr;
    std::vector<CWNpcData>* list = nullptr;
    size_t index = 0;
    bool isShown = false;

    explicit operator bool() const { return list != nullptr; }
    CWNpcData& Record() const { return (*list)[index]; }
    CWNpcData Take() const;
  };

  Army* ArmyOf(int country) {
    return country == a.country ? &a : country == b.country ? &b : nullptr;
  }
  Place Locate(const std::string& id);
  engine::Routine ShowInStages(Army& army);
  engine::Routine RunIn(std::vector<CWNpcData> order);
  void StartStages(Army& army);
  void AddOneNpc(const std::string& id, bool runsIn = false);
  void BackNpc(const Place& place);
  void Remove(std::string id, bool refill);
  void ApplyHeldKill();
  /// Returns the seconds that a soldier's fight mark has left, or a negative number if he is not
  /// marked.
  int GetFightTime(const std::string& id);

  std::map<std::string, int> fightDic;    // when the fight against a soldier began
  std::vector<std::string> runNpcModels;  // seen walking in, and still shown
  std::set<std::string> gone;
  std::string opponent;
  bool isOpponentKilled = false;
};

}  // namespace game
