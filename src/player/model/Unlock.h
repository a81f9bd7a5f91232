#pragma once
#include <functional>

#include "app/text/TextId.h"
#include "player/model/UnlockInfo.h"

// The features that are open to the player: the one rule for buttons, links, dialogs and scenes.
namespace game {

inline constexpr TextId kOpensWhen{1293};

/// Both return the row that guards a dialog or scene, or null if it is always open.
const UnlockInfo* GetUnlockInfoByPanel(PanelName panel);
const UnlockInfo* GetUnlockInfoByScene(SceneType scene);

/// Returns whether a feature may be used. One without a row is always open. With `lockTips` the
/// player is told why not.
bool CheckUnlock(const UnlockInfo* feature, bool lockTips = false);
bool CheckUnlock(int id, bool lockTips = false);
inline bool CheckUnlock(UnlockId id, bool lockTips = false) {
  return CheckUnlock(int(id), lockTips);
}
inline bool CheckUnlock(PanelName panel, bool lockTips = false) {
  return CheckUnlock(GetUnlockInfoByPanel(panel), lockTips);
}
inline bool CheckUnlock(SceneType scene, bool lockTips = false) {
  return CheckUnlock(GetUnlockInfoByScene(scene), lockTips);
}

/// Returns whether the entry of a feature shows at all.
bool CheckUnlockShow(int id);
inline bool CheckUnlockShow(UnlockId id) { return CheckUnlockShow(int(id)); }

/// What is asked for, in red or green: "Lv12 通关1-3".
enum ConditionStyle { LevelAndStage, LevelAndPoint, LevelOnly, StageOnly };
std::string GetUnlockConditionDes(const UnlockInfo& feature, ConditionStyle style);
/// The same by id; empty when there is no such row.
std::string GetUnlockConditionDes(int id, ConditionStyle style);
inline std::string GetUnlockConditionDes(UnlockId id, ConditionStyle style) {
  return GetUnlockConditionDes(int(id), style);
}

/// What the player can look forward to, the next one first.
std::vector<const UnlockInfo*> GetAllLock();
const UnlockInfo* GetWillOpen();

/// Shows the player why a feature is locked. The floor with the screens puts it here.
struct LockTip {
  std::function<void(const UnlockInfo&)> show;
};

}  // namespace game
