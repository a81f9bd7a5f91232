#pragma once
#include "app/session/BaseModel.h"
#include "app/text/ItemData.h"
#include "app/text/TextId.h"
#include "cards/model/SkinInfo.h"
#include "features/activities/model/ActivityId.h"
#include "net/Messages.h"

namespace game {

/// One event as the server told it. A screen may keep it after the list has been replaced.
using ActivityRecord = std::shared_ptr<Activity>;

/// The events that the server runs. Screens ask at the moment they open; a new list is no news.
class ActivityModel final : public BaseModel {
 public:
  /// The state of one chapter of the daily expedition.
  struct Expedition {
    int c_id = 0;
    bool is_open = false;
    int num = 0;  // attempts left today
  };

  std::vector<ActivityRecord> activityList;  // in the server's order
  std::vector<Expedition> dailyExpeditions;
  std::vector<int> NewWealList, NewRevenueList;  // hub rows whose event has just begun

  /// Raised with the reason why an event cannot be entered, for a toast.
  Event<TextId<>> onRefusal;

  /// Returns the first record of a kind, running or not; null if there is none.
  ActivityRecord GetActivityByTypeOne(ActivityId id) const;
  std::vector<ActivityRecord> GetActivityByType(ActivityId id) const;

  /// Returns whether the first record of a kind runs now. With `isTip` a missing record is told.
  bool CheckActivityActive(ActivityId id, bool isTip = false);
  /// The same for one chapter of an expedition. Having no attempt left is always told.
  bool CheckActivityActive(ActivityId id, int chapterid, bool isTip);

  bool DoubleReward() const { return IsRunning(ActivityId::doubleReward); }
  /// Returns the extra daily attempts of the expeditions.
  int AddEveryDayCpTimes() const;
  bool CheckHadActiveCard() const { return !!GetActivityByTypeOne(ActivityId::ActiveCard); }

  /// Returns by what share an income of `ActivityAddBuffDef` is raised: 0.5 is half as much again.
  /// `activity` gets the event that raises it, or null.
  float GetAddValue_19(std::string_view key, ActivityRecord* activity = nullptr) const;
  void AffectItemDatas_19(std::string_view key, Items& items) const;

  /// Returns the fields of the social network's rewards, if that event is listed.
  std::optional<std::vector<std::string>> GetActFBInfo_24() const;
  const std::vector<SkinInfo>& SkinInfosInShop() const { return skinInfos; }

  void RemoveNewWeal(int row) { std::erase(NewWealList, row); }
  void RemoveNewRevenue(int row) { std::erase(NewRevenueList, row); }

  /// A missing reply (null) empties the list.
  void UpdateActivityList(const Resactivity_Pb* reply);
  void Updatecycelchapter_Pb(const Rescycelchapter_Pb& reply);

 private:
  bool IsRunning(ActivityId id) const;
  bool Refuse(bool isTip);
  void ListSkinsOnSale();
  void MarkNewHubRows(const std::vector<ActivityRecord>& preActivityList);

  std::vector<SkinInfo> skinInfos;
  bool hasHadList = false;
};

}  // namespace game
