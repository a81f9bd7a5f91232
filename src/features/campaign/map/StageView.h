#pragma once
#include "features/campaign/model/Outlines.h"
#include "ui/Toolkit.h"

namespace game {

/// A stage on a chapter's map: a drum or its boss's head, with the stars won there. A locked stage
/// is not seen at all.
class StageView final : public Row {
 public:
  struct State {
    bool isLocked = true;
    int star = 0;
    bool isUnDo = false;    // a once-only stage is still to be fought
    bool isPrompt = false;  // it is the one to fight next
  };

  void Show(const StageOutline& stage, State state);
  bool isOnceCanDo() const { return canOpen; }

  /// Turns the marker over from its locked face to the open one.
  void StartUnlock();
  void StopUnlock();
  bool isLocking = false;

 private:
  void SetStar(int star);
  void setNpcId(int id);
  void ShowFace(bool isOpen);

  bool canOpen = false;

  Part<Object> unLock{this, "UnLock"}, lock{this, "Lock"}, prompt{this, "Prompt"};
  Part<Object> starPlate{this, "UnLock/star"};
  Parts<Object> stars{this, "UnLock/star/Star_{0}", 0, 2};
  Part<Object> boss{this, "UnLock/Boss"}, lockedBoss{this, "Lock/Boss"};
  Part<Sprite> head{this, "UnLock/Boss/Tx"}, lockedHead{this, "Lock/Boss/Tx"};
  Part<Sprite> bossNo{this, "UnLock/BossNo"};
  Part<Object> lockedBossNo{this, "Lock/BossNo"};
  Part<Label> number{this, "UnLock/BossNo/Label"};
  Part<Object> once{this, "UnLock/Once"}, lockedOnce{this, "Lock/Once"};
};

}  // namespace game
