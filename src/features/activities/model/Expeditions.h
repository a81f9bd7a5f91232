#pragma once
#include "app/text/TextId.h"
#include "features/campaign/model/ChapterInfo.h"

// The rules of the expeditions: daily chapters with a few attempts, and event chapters with points.
namespace game {

inline constexpr TextId kNoExpeditionLeft{2004}, kOpenDaily{2009};

/// Returns whether the player's level opens a chapter. With `lockTips` a refusal is told.
bool IsExpeditionUnlocked(int chapter, bool lockTips = false);

/// The weekdays on which a daily chapter is open, from Monday = 1.
class OpeningDays {
 public:
  explicit OpeningDays(std::string_view open_day);

  bool IsEveryDay() const { return days.empty() || days.size() >= 7; }
  bool Holds(int weekday) const;
  bool HoldsToday() const;  // on the device's calendar
  /// The hub and the chapter's dialog each have their own word for Sunday.
  std::string Wording(TextId<> sunday) const;

 private:
  std::vector<int> days;
};

enum class AttemptMark { Usual = 1, OfEvent, Used };
/// An event's `extra` attempts are used last.
AttemptMark MarkOfAttempt(int index, int left, int extra);

/// The word for a stage's level out of "from:to:word|...". The last range that holds it counts.
std::string DifficultyOf(int needLv, std::string_view ranges);
/// The points of an event's stage, with a VIP's percent on top.
int PointsOfStage(const Items& rewards, int bonusPercent);

/// What so many points in an event's chapter earn.
struct ScoreRewardInfo {
  static constexpr TableSpec spec{.name = "score_reward"};
  int id = 0;  // the chapter's
  int num = 0;
  Items rewardList;
  void Parse(Columns& row);
};

/// What the ranks from `start` to `end` in an event's chapter earn.
struct ScoreRankRewardInfo {
  static constexpr TableSpec spec{.name = "score_rank_reward"};
  int start = 0, end = 0;
  int type = 0;
  int id = 0;  // the chapter's
  int min_num = 0;
  Items rewardList;
  void Parse(Columns& row);

  std::string Band() const;  // "1" or "4-10"
};

struct ScoreRewardInfoList {
  static std::vector<ScoreRewardInfo> GetRewardInfoByChapterId(int chapter);
};
struct ScoreRankRewardInfoList {
  static std::vector<ScoreRankRewardInfo> GetRewardInfoByChapterId(int chapter, int type = 1);
};

/// These return the last row if none fits, and null if there are no rows.
const ScoreRewardInfo* NextPointsReward(const std::vector<ScoreRewardInfo>& rows, int points);
const ScoreRankRewardInfo* RewardOfRank(const std::vector<ScoreRankRewardInfo>& rows, int rank);

/// Rewards are claimed in order. Returns the points of the one whose turn it is, or 0.
int ClaimThreshold(const std::vector<ScoreRewardInfo>& rows, int claimed, int points);

}  // namespace game
