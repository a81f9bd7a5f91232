#pragma once
#include "app/Toolkit.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Rewards.pb.h"

namespace game {

using namespace ProtocolBuf;

/// A group of achievements, or a sub-type of one.
struct AchievementTypeInfo {
  static constexpr TableSpec spec{.name = "achievement_type", .key = "id"};

  int id = 0;
  std::string name;
  int pid = 0;          // its group; 0 for a group
  int count_value = 0;  // the points of a whole group

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pid", pid);
    row("count_value", count_value);
  }
};

struct AchievementGroup {
  AchievementTypeInfo root;
  std::vector<AchievementTypeInfo> subTypes;
};

struct AchievementTypeInfoList {
  /// The groups in the order of the table. A sub-type that stands before its group is left out.
  static std::vector<AchievementGroup> GetAchievementTypeSort();
  /// Returns the points of all groups together.
  static int GetAchIevementPandectMax();
};

/// Returns the first three digits of an id, which name its group and its table.
int AchievementRootOf(int id);

/// A long-running goal, and how far the player is with it.
struct AchievementInfo {
  static constexpr TableSpec spec{
      .name = "achievement_{0}", .key = "id", .shard = AchievementRootOf};
  enum Status { InProgress, Completed, Claimed };

  int id = 0;
  std::string pic;  // "resource type,sprite"
  std::string desc, name;
  std::string type;   // the kind of progress
  std::string value;  // the goal; its form depends on the kind
  Items reward;
  int is_init = 0, is_hide = 0;
  std::string next;  // the id of the one that follows
  int sort = 0;
  std::string go_show;
  int add_value = 0;  // its points
  int a_one_type = 0, a_two_type = 0;
  int unlockId = 0;  // guards `go_show`

  // --- What the server has told
  Status status = InProgress;
  std::string completion_status;
  std::string finish_time;  // Unix seconds; "" or "0" = not finished

  void Parse(Columns& row);

  /// Returns whether it asks for a set of generals or of other achievements.
  bool IsSet() const { return type == "have_general" || type == "over_achievement"; }

  struct Progress {
    float share = 0;
    std::string words;
  };
  /// Returns the progress of any achievement but a set; empty while the server has told nothing.
  Progress CountedProgress() const;
};

struct AchievementInfoList {
  /// Returns null if there is no such row.
  static const AchievementInfo* GetAchievementInfoById(int id) { return Find<AchievementInfo>(id); }
  /// Returns copies of all rows of the group to which a sub-type belongs.
  static std::vector<AchievementInfo> GetAchievementList(int subType);
};

/// Returns the rows that the server has told of, with their states and in the order of display. Of
/// a chain, a later claimed one hides those before it.
std::vector<AchievementInfo> AchievementsToShow(const std::vector<AchievementInfo>& rows,
                                                const std::vector<Achievement>& told);
/// Claimable ones first, then claimed ones, then the rest.
void SortAchievements(std::vector<AchievementInfo>& rows);

/// Passes the server's answers on to the achievement scene.
class AchievementModel final : public BaseModel {
 public:
  Event<int, const std::vector<Achievement>&> UpdateAch;  // of a sub-type
  Event<const Resgetachipandect_Pb&> UpdateAchPanedect;
  Event<const Reqonlyidint_Pb&, const Rescommon_Pb&> UpdateReward;
};

}  // namespace game
