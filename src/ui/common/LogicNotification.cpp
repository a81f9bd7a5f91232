/*
 * Plans the device's reminders from the player's data whenever the game goes to the background,
 * and clears them when it returns. Paused drives this, but does nothing until EnterGame has read
 * the shortest delay and set the flag. Each planner works out one kind and sends it through
 * SendAfter, which takes a delay, or SendAt, which takes a moment. Both drop a kind that has no
 * words in the client's settings.
 */
#include "ui/common/LogicNotification.h"

#include "app/session/Session.h"
#include "app/tables/Settings.h"
#include "app/text/TextParts.h"
#include "app/time/TimeMgr.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

using enum NotificationType;
constexpr int kFirstWindow = 11;  // the alarms of the daily windows: 511, 512...

/// What a kind says; a kind without words is switched off.
std::string Words(NotificationType kind) {
  const std::string name = Format("notification_{0}", kind);
  return ClientConfig::Contains(name) ? ClientConfig::GetString(name) : "";
}

void SendAfter(NotificationType kind, int seconds) {
  const std::string words = Words(kind);
  if (!words.empty()) Service<NotificationManager>().SendAfter(int(kind), words, seconds);
}

// The number is added to the kind so that several alarms of one kind have ids of their own: kind
// 500 with number 11 becomes 511.
void SendAt(NotificationType kind, int number, double moment, bool repeat) {
  const std::string words = Words(kind);
  if (words.empty()) return;
  Service<NotificationManager>().SendAt(int(kind) + number, words, moment, repeat);
}

}  // namespace

void LogicNotification::EnterGame() {
  // Reminders left from an earlier run are dropped, as the player is here now.
  Service<NotificationManager>().ClearAll();
  delayedSecond = ClientConfig::GetInt("notification_min_push_time", delayedSecond);
  entered = true;
}

void LogicNotification::Paused(bool inBackground) {
  if (!entered) return;
  if (inBackground) {
    LoginFinishUpdate();
  } else {
    Service<NotificationManager>().ClearAll();
  }
}

void LogicNotification::LoginFinishUpdate() {
  ActionFullPush();
  CardBagFreePush();
  ExploreEnd();
  CarryOver();
  GetAction();
}

void LogicNotification::ActionFullPush() {
  const UserModel& user = GetModel<UserModel>();
  const int perRefill = DBConfig::GetInt("action_interval_add_num");
  // The refill is a divisor below, so 0 must not get past here.
  if (!user.crtLvInfo || perRefill <= 0) return;
  const int64_t missing = user.crtLvInfo->maxAction - user.action;
  // With 20 missing, 1 for each refill and 300 seconds between refills it takes 6000 seconds; with
  // 1 missing the 300 are raised to delayedSecond. The 64 bits keep the product from overflowing
  // before it is clamped.
  const int64_t seconds = DBConfig::GetInt("add_action_interval") * missing / perRefill;
  SendAfter(ActionFull, int(std::clamp<int64_t>(seconds, delayedSecond, INT_MAX)));
}

void LogicNotification::CardBagFreePush() {
  // A free draw that is waiting already needs no clock, only the shortest delay.
  if (GetModel<UserHintModel>()[hintLuckyCard]) return SendAfter(CardBagFree, delayedSecond);
  const auto left = Service<FreeDrawClock>().secondsLeft();
  // While the clock knows nothing there is no reminder; 120 seconds left become delayedSecond.
  if (left) SendAfter(CardBagFree, std::max(*left, delayedSecond));
}

void LogicNotification::ExploreEnd() {
  const std::map<int, int>& ends = GetModel<UserModel>().dicExploreTime;
  int number = 0;
  for (const auto& [slot, end] : ends) {
    SendAt(NotificationType::ExploreEnd, ++number, end, true);
  }
}

void LogicNotification::CarryOver() {
  const int end = GetModel<UserModel>().carry_end_time;
  if (end < 1) return;
  const bool isUnderWay = ServerNow().value < end;
  // An end still ahead is used as it stands; one that has passed is replaced by a moment
  // delayedSecond from now.
  SendAt(NotificationType::CarryOver, 0, isUnderWay ? end : Time().DeviceTime() + delayedSecond,
         false);
}

void LogicNotification::GetAction() {
  const double now = Time().DeviceTime();
  const int zone = Time().ZoneOffset(now);
  WallTime moment = WallTime::At(int64_t(now), zone);
  // Windows start on the full hour: at 9:37:20 an entry that begins with 12 gives 12:00:00 of the
  // same day. The loop changes only the hour, so the date and zone hold for all windows.
  moment.minute = moment.second = 0;
  int number = kFirstWindow;
  for (const TextParts& window : TextParts::Entries(DBConfig::GetString("day_action_info"))) {
    moment.hour = std::clamp(window.Int(0), 0, 23);
    SendAt(NotificationType::GetAction, number++, double(moment.ToUnix(zone).value), true);
  }
}

}  // namespace game
