#include "features/rewards/model/RewardTimes.h"

#include "app/time/TimeMgr.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr int kRewardHour = 3600;

int RoundedUp(int64_t seconds, int unit) { return int((seconds + unit - 1) / unit); }

}  // namespace

int64_t DeviceDayOf(UnixSeconds moment) {
  return DateTimeToUnixTimestamp(WallTime::OnDevice(moment)) / kRewardDay;
}

std::optional<UnixSeconds> AfterOpening(const std::string& openingDate, int days) {
  auto opening = WallTime::Parse(openingDate, "yyyy-MM-dd");
  if (!opening) opening = WallTime::Parse(openingDate);
  if (!opening) return {};
  return opening->ToUnix(TimeMgr::kServerZone) + int64_t(days) * kRewardDay;
}

bool IsInOpeningDays(const std::string& openingDate, int days, UnixSeconds now, int extraSeconds) {
  const auto opening = AfterOpening(openingDate, 0);
  return opening && now >= *opening && now - *opening < int64_t(days) * kRewardDay + extraSeconds;
}

std::optional<ItemData> OpenDayAction(std::string_view windows, UnixSeconds lastClaim,
                                      UnixSeconds now) {
  for (const TextParts& window : TextParts::Entries(windows, '|', ':', 5)) {
    const auto holds = [&](UnixSeconds moment) {
      const int hour = WallTime::OnDevice(moment).hour;
      return hour >= window.Int(0) && hour < window.Int(1);
    };
    if (!holds(now)) continue;
    if (DeviceDayOf(now) <= DeviceDayOf(lastClaim) && holds(lastClaim)) break;
    return ItemData(window.Int(2), window.Int(3), window.Int(4));
  }
  return {};
}

std::optional<ItemData> OpenDayAction() {
  return OpenDayAction(DBConfig::GetString("day_action_info"),
                       GetModel<UserModel>().day_action_time.Get(), ServerNow());
}

int PrivilegeDaysLeft(UnixSeconds expiry, UnixSeconds now) {
  constexpr int kClockSlack = 60;  // ours can be a little behind that of the server that sold it
  return expiry > now ? RoundedUp(std::max<int64_t>(expiry - now - kClockSlack, 1), kRewardDay) : 0;
}

TimeToLevel TimeToLevel::Of(int needHours, int64_t secondsSinceRegistration) {
  const int64_t left = int64_t(needHours) * kRewardHour - secondsSinceRegistration;
  if (left <= 0) return {};
  if (left > kRewardDay) return {Days, RoundedUp(left, kRewardDay)};
  return {Hours, RoundedUp(left, kRewardHour)};
}

}  // namespace game
