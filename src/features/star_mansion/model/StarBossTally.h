#pragma once
#include "engine/text/Dates.h"
#include "features/star_mansion/model/StarTables.h"
#include "net/messages/Classes.h"

namespace game {

/// The helps that run, and how often each was bought.
struct StarHelps {
  struct Running {
    int id = 0;
    int64_t left = 0;  // seconds
  };
  std::vector<Running> effList;
  std::array<int, 2> buyArr{};  // by id - 1

  int64_t SecondsLeft(int id) const;
  int Purchases(int id) const { return IsHelp(id) ? buyArr[size_t(id - 1)] : 0; }
  static bool IsHelp(int id) { return id == 1 || id == 2; }
};

/// The numbers of the fight against the star boss. The server tells them when the view opens; they
/// are counted on for the eye, and never reported.
struct StarBossTally {
  StarSoulBossInfo nowBoss;
  int64_t nowBossHp = 0;               // the damage that he has taken
  int nowPow = 0;                      // the line-up's power
  int nowAtt = 0;                      // its damage a minute, without a help
  int endTime = 0;                     // seconds since the last collection
  int getTimeNow = 0, getTimeMax = 0;  // the same in minutes, and when it stops counting
  int fastNum = 0;                     // quick collections used
  std::vector<int> heroIds;            // card records
  int heronum = 0;                     // places open in the line-up
  StarHelps helps;

  /// Returns nothing if the boss has no row.
  static std::optional<StarBossTally> From(const ProtocolBuf::Resgetuserstarboss_Pb& reply,
                                           UnixSeconds now);

  bool IsFull() const { return nowBossHp >= nowBoss.npc_red; }
  float LifeLeft() const;    // as a share of 1
  float Collected() const;   // the share of the longest wait
  float DamageRate() const;  // a minute, with the help
  float YieldRate() const;
  int aoNowAtt() const;          // what a minute adds to the damage
  std::string TimeText() const;  // "1:2:3"

  void SetPower(int power);
  void TickSecond();
  void TickMinute();
  void RestartCollection() { getTimeNow = endTime = 0; }
  void AddHelp(const StarSoulHelpInfo& help);
};

/// Returns the generals who stand on the field for a line-up: five at most, picked by chance, and
/// each once. Cards that are no longer owned are skipped.
std::vector<int> GeneralsOnStarField(const std::vector<int>& records);

}  // namespace game
