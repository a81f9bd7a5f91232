/*
 * Turns the achievement tables and the server's records into the rows that are shown.
 * GetAchievementList supplies the table rows of a group; AchievementsToShow joins such rows by id
 * with the records, drops those that Supersedes rules out, and sorts the rest. CountedProgress
 * relies on the status and completion_status copied in that join, so for a plain table row it
 * returns an empty progress.
 */
#include "features/rewards/model/AchievementModel.h"

#include "app/text/UnitTexts.h"
#include "app/tools/OrderBy.h"

namespace game {
namespace {

constexpr std::string_view kDoneOrNotKinds[] = {"get_stage", "explore_suc_but_hard", "stage_over",
                                                "carry_carriage"};

// Rounds before choosing the unit, so 9999.6 becomes 10000 and is shown as 1 with the ten-thousand
// mark. A value that rounds to 0, such as 0.4, is passed on unrounded.
std::string SetProgressValue(float number) {
  const float whole = std::nearbyint(number);
  if (whole == 0) return NumberText(number);
  if (whole >= 1e8f) return NumberText(whole / 1e8f) + Text(kHundredMillionMark);
  if (whole >= 1e4f) return NumberText(whole / 1e4f) + Text(kTenThousandMark);
  return NumberText(whole);
}

bool Supersedes(const AchievementInfo& row, const AchievementInfo& shown) {
  if (row.status != shown.status || row.type != shown.type) return false;
  if (row.status == AchievementInfo::InProgress) {
    return ToInt(row.next) > ToInt(shown.next) && row.id < shown.id;
  }
  // For general_quality the part of value before ":" tells chains apart: "3:10" and "3:20" belong
  // together, "4:10" does not.
  const bool isSameChain = row.type != "general_quality" ||
                           TextParts(row.value, ':').Text(0) == TextParts(shown.value, ':').Text(0);
  return row.status == AchievementInfo::Claimed && isSameChain && row.id > shown.id;
}

}  // namespace

std::vector<AchievementGroup> AchievementTypeInfoList::GetAchievementTypeSort() {
  std::vector<AchievementGroup> groups;
  for (const AchievementTypeInfo& type : All<AchievementTypeInfo>()) {
    if (type.pid == 0) groups.push_back({type, {}});
    for (AchievementGroup& group : groups) {
      if (type.pid != 0 && group.root.id == type.pid) group.subTypes.push_back(type);
    }
  }
  return groups;
}

int AchievementTypeInfoList::GetAchIevementPandectMax() {
  int sum = 0;
  for (const auto& root : Where(&AchievementTypeInfo::pid, 0)) sum += root.count_value;
  return sum;
}

// Drops digits from the right until at most three are left: 101203 gives 101. An id below 1000
// comes back unchanged, so a root maps to itself.
int AchievementRootOf(int id) {
  while (id >= 1000) id /= 10;
  return id;
}

void AchievementInfo::Parse(Columns& row) {
  row("id", id);
  row("pic", pic);
  row("desc", desc);
  row("name", name);
  row("type", type);
  row("value", value);
  row("reward", reward);
  row("is_init", is_init);
  row("is_hide", is_hide);
  row("next", next);
  row("sort", sort);
  row.Optional("go_show", go_show);
  row("add_value", add_value);
  row("a_one_type", a_one_type);
  row("a_two_type", a_two_type);
  row("unlock_lv", unlockId);
}

AchievementInfo::Progress AchievementInfo::CountedProgress() const {
  if (completion_status.empty()) return {};
  const Progress whole{1, "1/1"};
  if (std::ranges::count(kDoneOrNotKinds, type) > 0) {
    return status == InProgress ? Progress{0, "0/1"} : whole;
  }
  const TextParts count(completion_status, ':');
  if (count.Count() < 2) return whole;
  // The cap keeps the share at 1 or less: "7:5" counts as 5 of 5, and "3:4" gives 0.75. A target
  // of 0 gives share 0 instead of a division by zero.
  const float target = count.Float(1), reached = std::min(count.Float(0), target);
  return {target > 0 ? reached / target : 0,
          SetProgressValue(reached) + "/" + SetProgressValue(target)};
}

std::vector<AchievementInfo> AchievementInfoList::GetAchievementList(int subType) {
  std::vector<AchievementInfo> rows;
  for (const auto* row : All<AchievementInfo>(AchievementRootOf(subType))) rows.push_back(*row);
  return rows;
}

std::vector<AchievementInfo> AchievementsToShow(const std::vector<AchievementInfo>& rows,
                                                const std::vector<Achievement>& told) {
  std::vector<AchievementInfo> shown;
  for (const Achievement& record : told) {
    const auto found = std::ranges::find(rows, record.a_id(), &AchievementInfo::id);
    // The range is checked before the cast below, so status holds only the three named values.
    if (found == rows.end() || record.status() < 0 || record.status() > AchievementInfo::Claimed) {
      continue;
    }
    AchievementInfo row = *found;
    row.status = AchievementInfo::Status(record.status());
    row.completion_status = record.completion_status();
    row.finish_time = record.finish_time();
    // Must run before row is moved from. It also drops an earlier record with the same id, so the
    // last one told wins.
    std::erase_if(shown,
                  [&](const auto& other) { return other.id == row.id || Supersedes(row, other); });
    shown.push_back(std::move(row));
  }
  SortAchievements(shown);
  return shown;
}

void SortAchievements(std::vector<AchievementInfo>& rows) {
  // InProgress is 0 in the enum and would sort first; 3 puts it behind Completed (1) and Claimed
  // (2).
  const auto group = [](const AchievementInfo& row) {
    return row.status == AchievementInfo::InProgress ? 3 : int(row.status);
  };
  std::ranges::stable_sort(rows, OrderBy(Asc(group), Asc(&AchievementInfo::sort)));
}

}  // namespace game
