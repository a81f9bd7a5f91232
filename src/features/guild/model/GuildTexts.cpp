/*
 * Turns raw guild records into the sentences that screens show: ages of timestamps, entries of the
 * guild's log and the time a red gift lasted. Both age functions measure through SecondsSince, so
 * they share its clock and its empty result for an unreadable time. LogText splits an entry's
 * content at '|' and picks the sentence by the entry's type, which also decides what each part
 * means. No state is kept between calls.
 */
#include "features/guild/model/GuildTexts.h"

#include "app/Toolkit.h"
#include "app/text/UnitTexts.h"
#include "features/guild/model/ArmGroupModel.h"
#include "features/guild/model/UnionBossInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/social/model/ChatData.h"
#include "net/messages/Guild.pb.h"

namespace game {
namespace {

constexpr TextId<1> kDaysAgo{3078}, kHoursAgo{3079}, kMinutesAgo{3101}, kSecondsAgo{3080};
constexpr TextId<1> kTookHours{4033};

constexpr TextId<2> kLogFounded{3040}, kLogAccepted{3042}, kLogAnnounced{3046}, kLogDonated{3048},
    kLogPaidSalary{3050}, kLogSentGift{3052}, kLogCalledBoss{3053}, kLogSignedUp{3056},
    kLogImpeached{3057};
constexpr TextId<1> kLogLevelled{3041}, kLogJoined{3043}, kLogLeft{3044}, kLogBossFell{3054},
    kLogBossFled{3055};
constexpr TextId<3> kLogFired{3045};
constexpr TextId<4> kLogHandedOver{3047}, kLogAppointed{3049}, kLogOpenedStage{3051};

constexpr int kAMinute = 60, kAnHour = 60 * kAMinute, kADay = 24 * kAnHour;

// Both times are converted with the same argument, so only their distance counts. A time ahead of
// the device's clock gives the same age as one equally far behind.
std::optional<int64_t> SecondsSince(const std::string& time) {
  const auto then = WallTime::Parse(time);
  if (!then) return {};
  return std::abs(WallTime::OnDevice(int64_t(Time().DeviceTime())).ToUnix(0) - then->ToUnix(0));
}

/// The parts of a log entry's content, counted from 0.
struct LogParts : TextParts {
  using TextParts::TextParts;

  std::string Name(int part) const { return PlainName(Text(part)); }
  std::string Post(int part) const {
    const auto post = ArmPost(Int(part));
    return IsManager(post) ? ArmGroupModel::GetOfficeNameBypost(post) : "";
  }
  // An ordinary member has no name from Post, so he gets no empty "()" either.
  std::string BracketedPost(int part) const {
    return Post(part).empty() ? "" : Format("({0})", Post(part));
  }
  std::string Boss(int part) const {
    return Find<UnionBossInfo>(Int(part)).value_or(UnionBossInfo()).name;
  }
};

}  // namespace

// Units are tried from the largest down and remainders dropped: 7300 seconds give 2 hours, 90 give
// 1 minute. Only an age of exactly 0 takes kMomentsAgo.
std::optional<std::string> GuildAge(const std::string& time) {
  const auto age = SecondsSince(time);
  if (!age) return {};
  if (*age >= kADay) return Text(kDaysAgo, *age / kADay);
  if (*age >= kAnHour) return Text(kHoursAgo, *age / kAnHour);
  if (*age >= kAMinute) return Text(kMinutesAgo, *age / kAMinute);
  return *age > 0 ? Text(kSecondsAgo, *age) : Text(kMomentsAgo);
}

std::optional<int> DaysSince(const std::string& time) {
  const auto age = SecondsSince(time);
  return age ? std::optional(int(*age / kADay)) : std::nullopt;
}

std::string LogText(const Unionlog& entry) {
  const LogParts parts(entry.content(), '|');
  // Read ahead for the kinds that open with a name and a post. Kinds 14 and 15 hold a boss id in
  // part 0, and 13 holds one in part 1, so they read the part again.
  const std::string who = parts.Name(0), post = parts.BracketedPost(1);
  switch (entry.type()) {
    case 1:
      return Text(kLogFounded, who, parts.Name(1));
    case 2:
      return Text(kLogLevelled, who);
    case 3:
      // One kind covers two sentences: "A|B" has two parts and names both, a lone "A" names one.
      return parts.Count() >= 2 ? Text(kLogAccepted, who, parts.Name(1)) : Text(kLogJoined, who);
    case 4:
      return Text(kLogLeft, who);
    case 5:
      return Text(kLogFired, who, post, parts.Name(2));
    case 6:
      return Text(kLogAnnounced, who, post);
    case 7:
      return Text(kLogHandedOver, who, post, parts.Name(2), parts.BracketedPost(3));
    case 8:
      return Text(kLogDonated, who, parts.Name(1));
    case 9:
      // The last post skips the filter in Post, so it is not blanked when it is an ordinary
      // member's.
      return Text(kLogAppointed, who, post, parts.Name(2),
                  ArmGroupModel::GetOfficeNameBypost(ArmPost(parts.Int(3))));
    case 10:
      return Text(kLogPaidSalary, who, post);
    case 11: {
      const auto stage = Find<UnionStageInfo>(parts.Int(2)).value_or(UnionStageInfo());
      return Text(kLogOpenedStage, who, post, stage.name, stage.lv);
    }
    case 12:
      return Text(kLogSentGift, who, post);
    case 13:
      return Text(kLogCalledBoss, who, parts.Boss(1));
    case 14:
      return Text(kLogBossFell, parts.Boss(0));
    case 15:
      return Text(kLogBossFled, parts.Boss(0));
    case 16:
      return Text(kLogSignedUp, who, post);
    case 17:
      return Text(kLogImpeached, who, parts.Name(1));
    default:
      return "";
  }
}

// The limits are exclusive, unlike in GuildAge: 3600 seconds show as 60 minutes, 3601 as 1 hour.
std::string GrabTimeText(int seconds) {
  if (seconds > kAnHour) return Text(kTookHours, seconds / kAnHour);
  return seconds > kAMinute ? Text(kSoManyMinutes, seconds / kAMinute)
                            : Text(kSoManySeconds, seconds);
}

}  // namespace game
