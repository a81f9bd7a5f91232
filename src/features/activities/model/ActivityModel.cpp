/*
 * Keeps the server's activities and daily expeditions, and answers whether an event runs, what it
 * adds and which chapters can be played. `UpdateActivityList` replaces the records and then
 * derives from them the skins on sale and the rows newly come to the reward hubs.
 * `Updatecycelchapter_Pb` does the same for the daily chapters and puts the sum of their attempts
 * into the user model. The queries read those lists against the server's time, and refusals go out
 * through `onRefusal`, so the model needs no screen.
 */
#include "features/activities/model/ActivityModel.h"

#include "app/Toolkit.h"
#include "features/activities/model/Expeditions.h"
#include "features/rewards/model/RewardInfo.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kEventIsNotOpen{221};

bool HoldsKind(const std::vector<ActivityRecord>& list, int kind) {
  return std::ranges::any_of(list, [&](const auto& record) { return record->a_id() == kind; });
}

}  // namespace

// Of several records of a kind the first in the server's order is taken; null means that there is
// none.
ActivityRecord ActivityModel::GetActivityByTypeOne(ActivityId id) const {
  const auto found = std::ranges::find(activityList, int(id), &Activity::a_id);
  return found == activityList.end() ? nullptr : *found;
}

// The vector is a new one, so erasing from it leaves the model alone, but its records are shared
// with the model.
std::vector<ActivityRecord> ActivityModel::GetActivityByType(ActivityId id) const {
  std::vector<ActivityRecord> records = activityList;
  std::erase_if(records, [&](const auto& record) { return record->a_id() != int(id); });
  return records;
}

bool ActivityModel::IsRunning(ActivityId id) const {
  const ActivityRecord record = GetActivityByTypeOne(id);
  // The end is exclusive: an event from 100 to 200 runs at 199 and no longer at 200.
  return record && record->start_time() <= ServerNow() && ServerNow() < record->end_time();
}

bool ActivityModel::Refuse(bool isTip) {
  if (isTip) onRefusal.Raise(kEventIsNotOpen);
  return false;
}

bool ActivityModel::CheckActivityActive(ActivityId id, bool isTip) {
  // Lasting modes have no record from the server, so the search below would refuse them.
  if (IsAlwaysOn(id)) return true;
  return GetActivityByTypeOne(id) ? IsRunning(id) : Refuse(isTip);
}

bool ActivityModel::CheckActivityActive(ActivityId id, int chapterid, bool isTip) {
  // Daily chapters are judged by the server's own list of chapters, not by an activity record. An
  // open one needs at least one attempt left.
  if (id == ActivityId::DailyExpedition) {
    for (const Expedition& chapter : dailyExpeditions) {
      if (chapter.c_id != chapterid || !chapter.is_open) continue;
      if (chapter.num <= 0) onRefusal.Raise(kNoExpeditionLeft);
      return chapter.num > 0;
    }
    return Refuse(isTip);
  }
  const auto namesChapter = [&](const ActivityRecord& record) {
    return record->value().starts_with(std::to_string(chapterid));
  };
  // An expedition must have a record whose value begins with the chapter's id. For other kinds the
  // chapter plays no part, and the check by kind decides.
  if (id == ActivityId::Expedition && std::ranges::none_of(GetActivityByType(id), namesChapter)) {
    return Refuse(isTip);
  }
  return CheckActivityActive(id, isTip);
}

int ActivityModel::AddEveryDayCpTimes() const {
  if (!IsRunning(ActivityId::addEveryDayCampaignsTimes)) return 0;
  int attempts = 0;
  for (const auto& record : GetActivityByType(ActivityId::addEveryDayCampaignsTimes)) {
    // The records add up: values of 1 and 2 give 3 more attempts.
    attempts += ToInt(record->value());
  }
  return attempts;
}

float ActivityModel::GetAddValue_19(std::string_view key, ActivityRecord* activity) const {
  // Cleared first, so that the caller finds null there on each way out that has no matching entry.
  if (activity) *activity = nullptr;
  const ActivityRecord record = GetActivityByTypeOne(ActivityId::IncomeAddition);
  if (!record) return 0;
  for (const TextParts& entry : TextParts::Entries(record->value())) {
    // The first entry whose name begins with `key` wins, so the order of the entries matters if
    // one name begins another.
    if (!entry.Text(0).starts_with(key)) continue;
    if (activity) *activity = record;
    return entry.Float(1);
  }
  return 0;
}

void ActivityModel::AffectItemDatas_19(std::string_view key, Items& items) const {
  const float rate = GetAddValue_19(key);
  if (rate == 0) return;
  // Rounded down after the raise: 3 items at a rate of 0.5 make 4.5 and so give 4. A single item
  // gains nothing until the rate reaches 1.
  for (ItemData& item : items) item.num = ToInt32(std::floor((1 + rate) * float(item.num)));
}

std::optional<std::vector<std::string>> ActivityModel::GetActFBInfo_24() const {
  const ActivityRecord record = GetActivityByTypeOne(ActivityId::FBInfo);
  if (!record) return std::nullopt;
  return SplitText(record->value());
}

void ActivityModel::UpdateActivityList(const Resactivity_Pb* reply) {
  // The old list is kept aside for `MarkNewHubRows`, which compares it with the new one. A null
  // reply counts as an empty list and so clears the activities.
  const auto preActivityList = std::exchange(activityList, {});
  for (const Activity& one : (reply ? *reply : Resactivity_Pb::default_instance()).activity()) {
    // Each record is a fresh copy, so whoever still holds one from the former list, such as the
    // hub's cells, keeps it alive and unchanged.
    activityList.push_back(std::make_shared<Activity>(one));
  }
  ListSkinsOnSale();
  NewWealList.clear();
  NewRevenueList.clear();
  // The first list has nothing to be compared with; without this check every event running at
  // login would be marked as new.
  if (std::exchange(hasHadList, true)) MarkNewHubRows(preActivityList);
  if (IsRunning(ActivityId::SalePayGold)) GetModel<UserModel>().dayRec = 1;
}

void ActivityModel::ListSkinsOnSale() {
  skinInfos.clear();
  for (const auto& record : GetActivityByType(ActivityId::Skin)) {
    for (const TextParts& offer : TextParts::Entries(record->value(), '|', ':', 2)) {
      const auto skin = SkinInfoList::GetSkinInfo(offer.Int(0));
      if (!skin) continue;
      // Added before the loop below, which then prices the new entry along with any earlier one of
      // the same skin. A skin offered at 10 and then at 8 is listed twice, both times at 8.
      skinInfos.push_back(*skin);
      for (SkinInfo& listed : skinInfos) {  // of a skin that is named twice, the later price holds
        if (listed.id != skin->id) continue;
        listed.sellInShop = true;
        listed.salePrt = offer.Int(1);
      }
    }
  }
}

void ActivityModel::MarkNewHubRows(const std::vector<ActivityRecord>& preActivityList) {
  const auto mark = [&](const auto& hubRows, std::vector<int>& marked, Hint hint) {
    for (const RewardInfo* row : hubRows) {
      const int kind = row->activityid;
      // Counts as new only if the kind was absent before: a second record of a kind already listed
      // marks nothing.
      if (HoldsKind(activityList, kind) && !HoldsKind(preActivityList, kind)) {
        marked.push_back(row->id);
      }
    }
    // The hint is only ever switched on here; a list without new rows leaves it as it was.
    if (!marked.empty()) GetModel<UserHintModel>().Set(hint, true);
  };
  mark(WealRewardInfoList::GetAllList(), NewWealList, hintWealReward);
  mark(RevenueRewardInfoList::GetAllList(), NewRevenueList, hintRevenueReward);
}

void ActivityModel::Updatecycelchapter_Pb(const Rescycelchapter_Pb& reply) {
  dailyExpeditions.clear();
  int attempts = 0;
  const auto daily = ChapterInfoList::GetChapterInfoByType(PveType::EveryDayCampaigns);
  for (const Cycelchapter& told : reply.cycelchapter()) {
    Expedition& chapter = dailyExpeditions.emplace_back();
    chapter = {.c_id = told.c_id(), .is_open = told.is_open() == 1, .num = told.num()};
    // Closed chapters and those missing from the table stay in `dailyExpeditions`, with the number
    // the server told, but do not count towards the sum.
    if (!chapter.is_open || std::ranges::count(daily, chapter.c_id, &ChapterInfo::id) == 0)
      continue;
    // Set to 0 in the stored chapter too, so the hub shows no badge for it and
    // `CheckActivityActive` finds no attempt. With 3 and 2 attempts in unlocked chapters and 4 in
    // a locked one, the sum is 5.
    if (!IsExpeditionUnlocked(chapter.c_id)) chapter.num = 0;
    attempts += chapter.num;
  }
  GetModel<UserModel>().expeditionNum = attempts;
}

}  // namespace game
