#pragma once
#include "battle/BattleRun.h"
#include "features/pvp/intercept/ItemHorse.h"
#include "features/pvp/model/CarryNPCInfo.h"

namespace game {

/// The road on which carriages can be robbed. It keeps its ten lanes busy with those of the
/// server's list and with carriages of nobody, and runs the fight for the one that is tapped.
class Interceptfield final : public Component {
 public:
  static constexpr int kLanes = 10;
  static constexpr int NPCcid = 10;  // the kind of the carriages without a player

  /// The names of the carriages are put below `field2D`.
  explicit Interceptfield(Object& field2D) : field2D(field2D) {}

  void AddHorseList(std::vector<HorseData> list);
  /// Hides the carriages of these kinds, or shows them again.
  void HideHorse(std::vector<int> types, bool on);
  /// The same for the carriages of the player's guild.
  void HideHorse2(bool on);
  /// Attacks the carriage that was tapped last.
  void ClearCdTimeToWar();
  void Destroy3D();

 private:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Destroyed() override { Destroy3D(); }

  // --- Keeping the lanes busy
  void NextShow();
  /// Returns false if the list has run out.
  bool PlaceListed();
  /// Drops what has arrived, and asks for a new list if it is time. Returns true if the old one is
  /// to be gone through again.
  bool ReStart();
  void CreateNPC();
  const HorseData* GetNextHorseData();
  bool IsOnLane(const std::string& uid) const;
  int FreeLanes() const;
  void CreateHorseGO(const HorseData& data);
  void HorseRunFinish(int lane);
  void ApplyFilters();

  // --- The fight
  void ShowHorseInfo(const HorseData& data);
  void StartWar(const std::string& uid);
  void OnPlayerOver(bool won);
  void OnBreakPlay();

  const Ref<Object> field2D;
  Ref<Object> field3D;
  Ref<Camera> camera3D;
  std::array<Ref<ItemHorse>, kLanes> lanes;
  std::vector<Ref<ItemHorse>> cacheHorse;  // have left the road, and wait to be used again

  std::vector<HorseData> horseList;  // the first to arrive first
  size_t showIndex = 0;              // the next of them to be shown
  UnixSeconds nextReqListTime{0};
  Call restart;
  const std::vector<CarryNPCInfo> npcs = All<CarryNPCInfo>();
  size_t curHorseIndex = 0;  // the next of those
  bool firstShow = true, needRandom = true;

  std::vector<int> hideType;
  bool isHide = false, isHide2 = false;

  std::string recordUid, beInterceptUid;  // tapped last, and being fought
  int clickCid = 0;
  BattleRun fight{this};
};

}  // namespace game
