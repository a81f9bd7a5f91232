#pragma once
#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Rounds.h"

namespace game::world {

using namespace ProtocolBuf;

// The kinds of events in the hubs.
inline constexpr int kTurntableEvent = 4, kTotalPayEvent = 7, kTotalSpendEvent = 8,
                     kSinglePayEvent = 9, kWishPoolEvent = 10, kPayRankEvent = 12,
                     kRatingEvent = 13, kLoginEvent = 15, kCountedEvent = 18, kSpendRankEvent = 21,
                     kExchangeEvent = 27, kRebateEvent = 28;

/// Returns the value of an event, split at "|"; empty if he does not have the event.
TextParts EventValue(int kind, const Visit& visit);

/// A number that is noted for this round of the events only.
inline int& RoundNumber(const std::string& name, Visit& visit) {
  return visit.role.notes.Number(RoundOf(visit).Note("rewards/" + name));
}

/// What his device's clock shows. The client's days and hours follow that clock.
engine::WallTime OnHisDevice(int moment, const Visit& visit);
int DayOnHisDevice(int moment, const Visit& visit);

/// Rewards that are each claimed once, by a number.
struct Ladder {
  struct Rung {
    int key = 0;
    bool isEarned = false;
    Items reward;
  };

  /// The rungs "key:items" of an event's value, earned in a round up to the key `reached`.
  static Ladder OfEvent(int kind, const Round& round, int reached, std::string note,
                        const Visit& visit);
  /// The rows of a table with a column "reward", earned up to the key `reached`.
  static Ladder OfTable(const char* table, const char* key, int reached, std::string note,
                        const Visit& visit);

  // Lists of keys as replies carry them: "3|5", or "0" for an empty list.
  std::string Claimed(const Visit& visit) const;
  std::string Claimable(const Visit& visit) const;

  bool IsClaimed(int key, const Visit& visit) const;
  bool HasClaim(const Visit& visit) const { return Claimable(visit) != "0"; }
  bool IsAllClaimed(const Visit& visit) const;
  /// Gives the reward and answers yes, or refuses.
  void Claim(int key, Visit& visit) const;
  /// Marks all that is earned as claimed, and returns the rewards that he had not claimed before.
  Items TakeMissed(Visit& visit) const;

  std::string note;  // lists the claimed keys
  std::vector<Rung> rungs;
};

/// Answers the request that is being handled with a plain yes.
void AnswerGranted(Visit& visit);
/// Gives the items, and answers the request with their list.
void AnswerWithItems(const Items& items, Visit& visit);

// What he has reached, for the features that reward it.
int SpentIn(const Round& round, const Visit& visit);  // gold
int CampaignStars(const Visit& visit);
bool HasCollected(int general, const Visit& visit);

// Each family of pages lights its own dots.
void LightPayDots(Resgetactivityhints_Pb& dots, Visit& visit);
void LightRankingDots(Resgetactivityhints_Pb& dots, Visit& visit);
void LightGameDots(Resgetactivityhints_Pb& dots, Visit& visit);
void LightWelfareDots(Resgetwonderfulactivityhints_Pb& dots, Visit& visit);
bool HasDayAction(const Visit& visit);
bool HasLuckyCatReward(Visit& visit);
bool HasSignReward(Visit& visit);
int AchievementsWaiting(Visit& visit);

void AddPayRewards(Handlers& handlers);
void AddRewardRankings(Handlers& handlers);
void AddGamesOfLuck(Handlers& handlers);
void AddWelfare(Handlers& handlers);
void AddSignIn(Handlers& handlers);
void AddAchievements(Handlers& handlers);
void AddMastery(Handlers& handlers);

}  // namespace game::world
