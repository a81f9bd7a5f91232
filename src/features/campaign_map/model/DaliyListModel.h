#pragma once
#include "app/session/BaseModel.h"
#include "features/campaign_map/model/ErrandInfo.h"
#include "net/messages/Exploration.pb.h"

namespace game {

/// One errand of today.
struct DailyModel {
  /// Returns nothing, with one log line, for a record without a row or with a progress that is no
  /// number.
  static std::optional<DailyModel> From(const ProtocolBuf::Erranditem& record);
  bool IsFinished() const { return status > 0; }

  int id = 0;
  ErrandInfo errandInfo;
  int status = 0;  // 0 under way, 1 waits to be claimed
  int curNumber = 0, allNumber = 0;
};

/// Today's liveness, and the thresholds of the chests that it has opened.
struct Liveness {
  enum ChestState { Shut, Ready, Opened };
  ChestState StateOf(int threshold) const {
    return std::ranges::count(opened, threshold) > 0 ? Opened : points >= threshold ? Ready : Shut;
  }

  int points = 0;
  std::vector<int> opened;
};

/// Today's errands as the server last told them.
class DaliyListModel final : public BaseModel {
 public:
  const std::map<int, DailyModel>& GetAllDailyDic() const { return dailyModel; }
  /// Returns null for an errand that is not in the list.
  const DailyModel* GetDailyModelById(int id) const;
  /// Returns the finished errands first, then by the level at which their features open.
  std::vector<DailyModel> GetAllDailyModel() const;
  /// Returns the ids of the errands that wait to be claimed.
  std::vector<int> GetFinishTask() const;
  int NewTask() const { return newTask; }

  void UpDateDaily(const std::vector<DailyModel>& models);
  void RemoveDaily(const std::vector<int>& ids);

  Event<> addDaily, removeDaily;
  Event<int> errandClaimed;  // with its id
  Event<const Liveness&> livenessTold;
  Event<const Items&> chestOpened;

 private:
  void InitRewardTaskCount();

  std::map<int, DailyModel> dailyModel;
  int newTask = 0;
};

}  // namespace game
