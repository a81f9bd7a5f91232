/*
 * Decides whether a feature is open by comparing its row with the player's level, guide step and
 * passed stages. Panels and scenes first find their row through the lists of what each row guards;
 * ids look it up directly. The condition texts and the list of locked features build on the same
 * row, so a change to CheckUnlock reaches buttons, previews and that list alike.
 */
#include "player/model/Unlock.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "engine/text/Format.h"
#include "features/campaign/model/PveModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kPassStage{1291};

bool IsStagePassed(int stage) { return GetModel<PveModel>().CheckStagePassed(stage); }

std::string Coloured(bool isMet, const std::string& condition) {
  // The colour tag opens before the condition, and [-] ends it.
  return Format("{0}{1}[-]", isMet ? "[0aa703]" : "[ff0000]", condition);
}

std::string LevelCondition(const UnlockInfo& feature) {
  if (feature.unlockLv == -1) return "";
  const int lv = GetModel<UserModel>().lv;
  return Coloured(lv >= feature.unlockLv, Format("Lv{0}", feature.unlockLv));
}

std::string StageCondition(const UnlockInfo& feature, bool isBare) {
  const int stage = feature.unlockStage;
  if (stage == -1) return "";
  return Coloured(IsStagePassed(stage),
                  isBare ? PointName(stage) : Text(kPassStage, PointName(stage)));
}

// The member pointer selects which list of a row is searched, so panels and scenes share one
// search. If several rows guard a place, the first in table order counts.
template <class Place>
const UnlockInfo* GuardOf(std::vector<Place> UnlockInfo::*guarded, Place place) {
  const auto features = All<UnlockInfo>();
  const auto found = std::ranges::find_if(features, [&](const UnlockInfo* feature) {
    return std::ranges::count(feature->*guarded, place) > 0;
  });
  return found == features.end() ? nullptr : *found;
}

}  // namespace

const UnlockInfo* GetUnlockInfoByPanel(PanelName panel) {
  return GuardOf(&UnlockInfo::panels, panel);
}
const UnlockInfo* GetUnlockInfoByScene(SceneType scene) {
  return GuardOf(&UnlockInfo::scenes, scene);
}

bool CheckUnlock(const UnlockInfo* feature, bool lockTips) {
  if (!feature) return true;
  const UserModel& user = GetModel<UserModel>();
  // The guide must be past the step, not at it: with unlockGuide 5, guideId 5 is still locked and
  // 6 is open. The stage needs its own test for -1, as that is no stage to look up.
  const bool isOpen = user.lv >= feature->unlockLv && user.guideId > feature->unlockGuide &&
                      (feature->unlockStage == -1 || IsStagePassed(feature->unlockStage));
  const auto& tip = Service<LockTip>().show;
  // The tip may be unset, in which case a locked feature is refused silently.
  if (!isOpen && lockTips && tip) tip(*feature);
  return isOpen;
}

bool CheckUnlock(int id, bool lockTips) { return CheckUnlock(Find<UnlockInfo>(id), lockTips); }

bool CheckUnlockShow(int id) {
  const UnlockInfo* feature = Find<UnlockInfo>(id);
  // An entry is hidden only if its row exists, showLock is not above 0 and the feature is locked.
  return !feature || feature->showLock > 0 || CheckUnlock(feature);
}

std::string GetUnlockConditionDes(const UnlockInfo& feature, ConditionStyle style) {
  switch (style) {
    case LevelAndStage:
      return LevelCondition(feature) + " " + StageCondition(feature, false);
    case LevelAndPoint:
      return LevelCondition(feature) + " " + StageCondition(feature, true);
    case LevelOnly:
      return LevelCondition(feature);
    case StageOnly:
      return StageCondition(feature, false);
  }
  return "";
}

std::string GetUnlockConditionDes(int id, ConditionStyle style) {
  const UnlockInfo* feature = Find<UnlockInfo>(id);
  return feature ? GetUnlockConditionDes(*feature, style) : "";
}

std::vector<const UnlockInfo*> GetAllLock() {
  auto features = Where(&UnlockInfo::isNotice, true);
  std::erase_if(features, [](const UnlockInfo* feature) { return CheckUnlock(feature); });
  // Level decides first, then stage: (10, 5) comes before (12, -1). Equal pairs keep their earlier
  // order.
  std::ranges::stable_sort(features, {}, [](const UnlockInfo* feature) {
    return std::pair(feature->unlockLv, feature->unlockStage);
  });
  return features;
}

const UnlockInfo* GetWillOpen() {
  const auto locked = GetAllLock();
  return locked.empty() ? nullptr : locked.front();
}

}  // namespace game
