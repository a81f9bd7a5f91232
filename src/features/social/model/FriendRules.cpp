/*
 * Orders friends for display and words the age of a login.
 */
#include "features/social/model/FriendRules.h"

#include "app/Toolkit.h"

namespace game {
namespace {

constexpr TextId kLastSeenOn{4113}, kMonthAgo{4114}, kTwoWeeksAgo{4115}, kWeekAgo{4116};
constexpr TextId<1> kDaysAgo{4117}, kHoursAgo{4118}, kMinutesAgo{4119}, kSecondsAgo{4120};
constexpr TextId kJustNow{4121};

}  // namespace

void SortFriends(FriendList& friends) {
  // With std::greater, true comes before false, and the level decides only between equals. Friends
  // equal in both keep their order.
  std::ranges::stable_sort(friends, std::greater(), [](const ProtocolBuf::Friend& one) {
    return std::pair(HasGiftToTake(one), one.lv());
  });
}

std::string DateStringFromNow(const std::string& login, const WallTime& now) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  const auto then = WallTime::Parse(login);
  if (!then) return "";
  // Both times use the same offset, so it cancels out.
  const int64_t age = now.ToUnix(0) - then->ToUnix(0);
  if (age > 60 * day) return Text(kLastSeenOn) + then->Text("yyyy/MM/dd");
  if (age > 30 * day) return Text(kMonthAgo);
  if (age > 14 * day) return Text(kTwoWeeksAgo);
  if (age > 7 * day) return Text(kWeekAgo);
  // The limits are exclusive: 86400 seconds still read as 24 hours, and 90000 as 1 day. A login in
  // the future counts as just now.
  if (age > day) return Text(kDaysAgo, age / day);
  if (age > hour) return Text(kHoursAgo, age / hour);
  if (age > minute) return Text(kMinutesAgo, age / minute);
  return age >= 1 ? Text(kSecondsAgo, age) : Text(kJustNow);
}

}  // namespace game
