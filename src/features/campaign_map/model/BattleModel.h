#pragma once
#include "app/session/BaseModel.h"
#include "battle/model/BattleTypes.h"
#include "features/campaign_map/model/BattleTables.h"
#include "features/campaign_map/model/BattlenpcmemInfo.h"
#include "net/messages/Exploration.pb.h"

namespace game {

/// Any other status is that of a run under way.
enum class RunStatus { None = 0, Failed = 2, Left = 3, Cleared = 4 };
enum class PointStatus { Reached = 0, Entered = 1, Done = 2, AwaitsFight = 3, AwaitsRevive = 4 };

enum class BattleResultType {
  whup = 1,  // the run is cleared
  edgeOut,   // it is left at an exit
  fail,      // all generals have fallen
  exit,      // it is given up
  warWin,    // a fight is won
  warFail,   // a fight is lost, with generals in reserve
};

/// A run on the campaign map, as the server last told it.
struct BattleData {
  struct Step {
    int point = 0;
    PointStatus status{};
  };
  /// Returns the points visited so far; the last is where the walker stands.
  std::vector<Step> Steps() const;

  int bwid = 0;  // a `WarId`
  std::string way, help;
  std::string had_reward;  // today's winnings: "kind:amount|..."
  bool isnew = false;
  RunStatus status{};
};

/// What a point holds.
struct PointData {
  static PointData From(const ProtocolBuf::Resentrypoint_Pb& reply);

  int war = 0;    // the foes' line-up
  int help = 0;   // the NPC who joins
  int range = 0;  // the random event
  Items box;
  PointKind pointType{};
};

/// A general on a run.
struct BattleMemberData {
  bool IsFallen() const { return red <= 0; }

  int cardrecordId = 0;
  float red = 0;   // life, from 0 to 1
  float blue = 0;  // spirit: a share, or the server's number until a fight has shown the whole
  bool is_use = false;
};
using BattleMembers = std::vector<BattleMemberData>;

/// The run on the campaign map, its current point and its generals.
class BattleModel final : public BaseModel {
 public:
  const BattleData& BattleUserData() const { return battleData; }
  void BattleResetData(BattleData data);

  std::optional<PointData> CurPoint;
  void UpdateCurPoint(PointData point, bool isRandom);

  std::vector<int> HelpList;  // the NPCs who may join a fight
  void AddHelp(int npc);

  /// The fallen have no spirit.
  BattleMembers GetBattleMemList() const;
  void AddOrMoveBattleMemDic(const BattleMemberData& member, bool add = true);
  void ClearMembers() { members.clear(); }
  /// Merges the members, and takes those who are not on the run out of its line-up.
  void MergeMembers(const ProtocolBuf::Resupbattlemem_Pb& list);

  /// Returns whether all who were alive before a fight took part in it.
  bool checkCorpsDie(const std::vector<CardStatus>& fighters) const;
  /// Notes the wounds of a fight, and takes the fallen out of the line-up.
  void TakeWounds(const std::vector<CardStatus>& fighters);
  /// Fills the line-up's free places with the living.
  void FillLineUp() const;

  Event<> RefleshBattleInfo;
  Event<const PointData&, bool> updateCurPoint;  // with whether a random point has turned into it
  Event<> reviveDone, membersRefreshed;
  Event<const Items&> EndBattleUIset;
  Event<const std::map<int, int>&> RefleshBattleOver;  // the best cleared difficulty by campaign
  Event<> requestFailed;                               // it was refused, or got no answer

 private:
  BattleData battleData;
  BattleMembers members;
  std::map<int, int> fullSpirit;  // by record, of those who have fought since the login
};

/// Returns whether a campaign has been cleared at a difficulty or above it, which allows the auto
/// mode.
bool IsCleared(const std::map<int, int>& best, int campaign, int difficulty);

/// Returns "id:life in ten-thousandths:spirit|...", as the end of a fight is reported.
std::string ReportOf(const std::vector<CardStatus>& units);
/// Returns what is left of the foes after a lost fight that ended in a wave: "wave,units", or "0".
/// Their spirit too is told in ten-thousandths, as the next fight reads it.
std::string ReportOfFoes(const std::vector<CardStatus>& left, int wave, int roundMax,
                         const NpcTeams& waves);

}  // namespace game
