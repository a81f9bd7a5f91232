/*
 * Works out when an expedition chapter is open, how its attempts are marked, and what its stages,
 * points and ranks earn. The answers come from arguments, table rows, the player's unlocks and the
 * clock, and no function here changes any state. For rewards, a caller first fetches a chapter's
 * rows and then passes them to one of the pickers at the end. Two of those return pointers into
 * the caller's vector, so it must outlive the result and stay unchanged meanwhile.
 */
#include "features/activities/model/Expeditions.h"

#include "app/Toolkit.h"
#include "player/model/Unlock.h"

namespace game {
namespace {

constexpr TextId kMonday{25}, kTuesday{26}, kWednesday{27}, kThursday{28}, kFriday{29},
    kSaturday{30};
constexpr TextId<1> kOpenOnDays{2021};

constexpr std::pair<int, UnlockId> kExpeditionGates[] = {
    {100101, UnlockId::Activity_Chapter_100101}, {100102, UnlockId::Activity_Chapter_100102},
    {100103, UnlockId::Activity_Chapter_100103}, {100104, UnlockId::Activity_Chapter_100104},
    {200101, UnlockId::Activity_Chapter_200101}, {200102, UnlockId::Activity_Chapter_200102},
    {200103, UnlockId::Activity_Chapter_200103},
};

// Falling back to the last row keeps a reward on show once every tier is passed. Null comes back
// only for an empty list.
template <class RowType>
const RowType* FirstOrLast(const std::vector<RowType>& rows, auto fits) {
  if (rows.empty()) return nullptr;
  const auto found = std::ranges::find_if(rows, fits);
  return found == rows.end() ? &rows.back() : &*found;
}

}  // namespace

// A chapter without an entry in the gates counts as unlocked, so a new one stays open to all
// levels until it is added there.
bool IsExpeditionUnlocked(int chapter, bool lockTips) {
  const auto gate = std::ranges::find(kExpeditionGates, chapter, &std::pair<int, UnlockId>::first);
  return gate == std::end(kExpeditionGates) || CheckUnlock(gate->second, lockTips);
}

OpeningDays::OpeningDays(std::string_view open_day) : days(ParseInts(open_day)) {}

bool OpeningDays::Holds(int weekday) const {
  return IsEveryDay() || std::ranges::count(days, weekday) > 0;
}

bool OpeningDays::HoldsToday() const {
  // The calendar counts from Sunday = 0 while the table has Sunday as 7, so only that day needs
  // mapping.
  const int fromSunday = WallTime::OnDevice(ServerNow()).DayOfWeek();
  return Holds(fromSunday == 0 ? 7 : fromSunday);
}

std::string OpeningDays::Wording(TextId<> sunday) const {
  if (IsEveryDay()) return Text(kOpenDaily);
  const TextId<> weekArr[] = {kMonday, kTuesday, kWednesday, kThursday, kFriday, kSaturday, sunday};
  std::string names;
  for (const int day : days) {
    // Numbers outside 1 to 7 are skipped, which keeps the array index within bounds.
    if (day >= 1 && day <= 7) names += (names.empty() ? "" : "、") + Text(weekArr[day - 1]);
  }
  return Text(kOpenOnDays, names);
}

AttemptMark MarkOfAttempt(int index, int left, int extra) {
  if (index >= left) return AttemptMark::Used;
  // With 3 attempts left and 1 extra, indexes 0 and 1 are usual, 2 is the event's and 3 is used.
  // The wider type keeps the subtraction from overflowing.
  return index < int64_t(left) - extra ? AttemptMark::Usual : AttemptMark::OfEvent;
}

std::string DifficultyOf(int needLv, std::string_view ranges) {
  std::string word;
  for (const TextParts& range : TextParts::Entries(ranges, '|', ':', 2)) {
    // Both ends are inclusive and the loop doesn't stop at a match: for "1:10:a|10:20:b", level 10
    // gives "b". A level outside all ranges gives an empty word.
    if (range.Int(0) <= needLv && needLv <= range.Int(1)) word = range.Text(2);
  }
  return word;
}

int PointsOfStage(const Items& rewards, int bonusPercent) {
  int points = 0;
  for (const ItemData& item : rewards) points += item.type == ItemType::Score ? item.num : 0;
  // The division drops fractions: 15 points with 10 percent give 15 + 1 = 16.
  return points + points * bonusPercent / 100;
}

void ScoreRewardInfo::Parse(Columns& row) {
  row("id", id);
  row("num", num);
  row("reward", rewardList);
}

void ScoreRankRewardInfo::Parse(Columns& row) {
  row("start", start);
  row("end", end);
  row("type", type);
  row("id", id);
  row("min_num", min_num);
  row("reward", rewardList);
}

std::string ScoreRankRewardInfo::Band() const {
  return start == end ? std::to_string(start) : Format("{0}-{1}", start, end);
}

std::vector<ScoreRewardInfo> ScoreRewardInfoList::GetRewardInfoByChapterId(int chapter) {
  return Where(&ScoreRewardInfo::id, chapter);
}

std::vector<ScoreRankRewardInfo> ScoreRankRewardInfoList::GetRewardInfoByChapterId(int chapter,
                                                                                   int type) {
  auto rows = Where(&ScoreRankRewardInfo::id, chapter);
  std::erase_if(rows, [&](const ScoreRankRewardInfo& row) { return row.type != type; });
  return rows;
}

const ScoreRewardInfo* NextPointsReward(const std::vector<ScoreRewardInfo>& rows, int points) {
  // A tier that is exactly reached is passed: with rows 10 and 20, 10 points lead to 20. This
  // relies on rows in rising order.
  return FirstOrLast(rows, [&](const auto& row) { return points == 0 || row.num > points; });
}

const ScoreRankRewardInfo* RewardOfRank(const std::vector<ScoreRankRewardInfo>& rows, int rank) {
  // Rank 0 matches no band, so it gets the last row.
  return FirstOrLast(
      rows, [&](const auto& row) { return rank != 0 && row.start <= rank && rank <= row.end; });
}

int ClaimThreshold(const std::vector<ScoreRewardInfo>& rows, int claimed, int points) {
  const auto next = std::ranges::find_if(
      rows, [&](const ScoreRewardInfo& row) { return claimed < row.num && row.num <= points; });
  return next == rows.end() ? 0 : next->num;
}

}  // namespace game
