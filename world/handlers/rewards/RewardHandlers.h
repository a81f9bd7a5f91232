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

/// A number that is noted for this round of the events only.
inline int& RoundNumber(const std::string& name, Visit& visit) {
  return visit.role.notes.Number(RoundOf(visit).Note("rewards/" + name));
}

/// What his device's clock shows. The client's days and hours follow that clock.
inline engine::WallTime OnHisDevice(int moment, const Visit& visit) {
  return engine::WallTime::At(moment, visit.realm.clock.DeviceZone());
}
inline int DayOnHisDevice(int moment, const Visit& visit) {
  return (moment + visit.realm.clock.DeviceZone()) / kDay;
}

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
