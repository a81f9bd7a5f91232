/*
 * Keeps today's errands in a map by id and tells listeners when it changes. Server records become
 * errands through DailyModel::From, then enter through UpDateDaily and leave through RemoveDaily.
 * Both recount the errands that wait to be claimed and raise their event last, so a listener that
 * reads NewTask sees the new number. The chests of a player's level are looked up separately,
 * straight from their table.
 */
#include "features/campaign_map/model/DaliyListModel.h"

#include "app/Toolkit.h"
#include "player/model/UnlockInfo.h"
#include "player/model/UserHintModel.h"

namespace game {

std::vector<LivenessInfo> LivenessInfoList::GetInfoByLv(int lv) {
  std::set<int> groups;
  for (const LivenessInfo& row : All<LivenessInfo>()) groups.insert(row.level);
  if (groups.empty()) return {};
  const auto above = groups.upper_bound(lv);
  // With groups 1, 20 and 40, level 25 finds 40 as the next group above and steps back to 20.
  // Level 0 finds 1, which has nothing before it, and so takes 1 itself.
  const int backLv = above == groups.begin() ? *above : *std::prev(above);
  auto chests = Where(&LivenessInfo::level, backLv);
  std::ranges::stable_sort(chests, {}, &LivenessInfo::need_liveness);
  return chests;
}

std::optional<DailyModel> DailyModel::From(const ProtocolBuf::Erranditem& record) {
  const auto row = Find<ErrandInfo>(record.e_id());
  const TextParts progress(record.completion_status(), ':');
  const auto done = ParseFloat(progress.Text(0));
  if (!row || !done || (progress.Count() > 1 && !progress.IsInt(1))) {
    Log::Error(Format("errand {0} is unknown, or its progress is no number", record.e_id()));
    return {};
  }
  const int current = ToInt32(*done);
  // A progress of "3:10" gives 3 of 10; a lone "3" has no total and counts as 3 of 3.
  return DailyModel{.id = record.e_id(),
                    .errandInfo = *row,
                    .status = record.has_status() ? record.status() : 0,
                    .curNumber = current,
                    .allNumber = progress.Count() > 1 ? progress.Int(1) : current};
}

const DailyModel* DaliyListModel::GetDailyModelById(int id) const {
  const auto found = dailyModel.find(id);
  return found == dailyModel.end() ? nullptr : &found->second;
}

std::vector<DailyModel> DaliyListModel::GetAllDailyModel() const {
  std::vector<DailyModel> all;
  for (const auto& [id, errand] : dailyModel) all.push_back(errand);
  std::ranges::stable_sort(all, {}, [](const DailyModel& errand) {
    const int unlockId = errand.errandInfo.unlockId;
    const UnlockInfo* unlock = unlockId != 0 ? Find<UnlockInfo>(unlockId) : nullptr;
    // Negating the status puts higher ones first in an ascending sort; widening it beforehand
    // keeps the negation from overflowing. Errands without an unlock row count as level 0 and lead
    // their status.
    return std::pair(-int64_t{errand.status}, unlock ? unlock->unlockLv : 0);
  });
  return all;
}

std::vector<int> DaliyListModel::GetFinishTask() const {
  std::vector<int> ids;
  for (const auto& [id, errand] : dailyModel) {
    if (errand.status == 1) ids.push_back(id);
  }
  return ids;
}

void DaliyListModel::UpDateDaily(const std::vector<DailyModel>& models) {
  for (const DailyModel& errand : models) dailyModel[errand.id] = errand;
  InitRewardTaskCount();
  addDaily.Raise();
}

void DaliyListModel::RemoveDaily(const std::vector<int>& ids) {
  for (const int id : ids) dailyModel.erase(id);
  InitRewardTaskCount();
  removeDaily.Raise();
}

void DaliyListModel::InitRewardTaskCount() {
  const int waiting = int(GetFinishTask().size());
  // The hint is touched just when the number has changed, so an update that leaves it equal costs
  // nothing more.
  if (std::exchange(newTask, waiting) != waiting)
    GetModel<UserHintModel>().Set(hintDaily, waiting > 0);
}

}  // namespace game
