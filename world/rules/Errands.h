#pragma once
#include "net/messages/Exploration.pb.h"
#include "world/rules/Claims.h"

// The daily errands count what a player does in any feature.
namespace game::world {

/// What an errand can ask for: the column "type" of the table "errand".
enum class Deed {
  Login = 1,
  Stage = 2,  // of this and the next three: won or swept
  EliteStage = 3,
  Expedition = 4,
  TowerFloor = 5,
  Draw = 6,
  FeedGeneral = 7,
  RaiseSkill = 8,
  ImproveEquipment = 9,
  SendGift = 10,
  Purchase = 11,
  Exploration = 12,  // begun
  CampaignRun = 13,  // begun
  ArenaFight = 14,   // won or lost, as all fights below
  BossFight = 15,
  GuildDonation = 16,
  Escort = 17,  // sent off
  TreasureFight = 18,
  StarDraw = 19,
  WarFight = 20,  // between the camps or the countries
};

/// Counts a deed for today's errands and tells the player of those that it advances. A refusal
/// takes it back with all else: `CountDeed(Deed::ArenaFight, visit);`
void CountDeed(Deed deed, Visit& visit, int times = 1);

/// The chests that so much liveness opens at his level today.
Ladder LivenessChests(int liveness, const Visit& visit);

/// One errand as it stands today. It is kept in the player's notes.
class Errand {
 public:
  static std::vector<Errand> All(Visit& visit);
  /// The errands have a day of their own, which begins at a set hour. What he has finished and not
  /// claimed by then comes by mail.
  static void TurnDay(Visit& visit);

  bool IsFinished() const { return Note("count") >= row.Int("condition_value"); }
  bool IsClaimed() const { return Note("claimed") != 0; }
  void Advance(int times);
  void MarkClaimed() { Note("claimed") = 1; }
  ProtocolBuf::Erranditem Record() const;

  const Row& row;

 private:
  Errand(const Row& row, Notes& notes) : row(row), notes(notes) {}
  static std::vector<Errand> Noted(Visit& visit);
  static Items Missed(Visit& visit);
  int& Note(const char* what) const;

  Notes& notes;
};

}  // namespace game::world
