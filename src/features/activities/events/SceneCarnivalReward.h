/*
 * Lays out a scene that lists levels, one row for each, with a normal and an advanced strip of
 * rewards. The claim flags live in a map by level, apart from the rows, so a row holds nothing but
 * its parts.
 */
#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/activities/model/EventTables.h"
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"
#include "features/shared/events/EventClock.h"

namespace game {

/// The carnival's track: a reward for each level, and a second one for those who have paid enough.
class SceneCarnivalReward final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCarnivalReward,
                                  .skin = "Game/Activity/SceneCarnivalReward",
                                  .music = "scene_02home_music"};

 private:
  // Both flags start false, so an entry counts as unclaimed on either track until a flag is set.
  struct Claimed {
    bool normal = false, advanced = false;
  };
  struct ItemCarnivalReward : ClaimRow {
    ItemStrip advanced{this, "Advanced", {.scale = 0.8f, .perLine = 0}};
    Part<Object> normalMark{this, "Get1"};
    Part<Object> advancedMark{this, "Get2"};
    Part<Object> lock{this, "Lock"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeState(const Resgetcarnival_Pb& state);
  ClaimState StateOf(const CarnivalInfo& level) const;
  Claimed ClaimedOf(int level) const;
  void FillLevel(ItemCarnivalReward& row, const CarnivalInfo& level);
  void Claim(int level);

  ActivityView activity{ActivityId::CarnivalReward};
  // Keyed by level number. ClaimedOf is const, so it cannot read this with operator[], which would
  // insert an entry for a level that has none.
  std::map<int, Claimed> lvStatusDic;
  int mlv = 0;
  bool isHighRewrad = false;

  Part<Label> payValue{this, "Page/Banner/PayInfo/PayValue"};
  Part<Label> payDes{this, "Page/Banner/PayInfo/PayDes"};
  Part<Label> description{this, "Page/Banner/Content"};
  Part<Label> curLvText{this, "Page/Banner/CurLvText"};
  Part<ProgressBar> progress{this, "Page/Banner/Progress"};
  Part<Label> progressText{this, "Page/Banner/Progress/Label"};
  EventClock timeLeft{this, "Page/Banner/Time/Label"};
  List<ItemCarnivalReward> levels{this, "Page/List/Items"};
};

}  // namespace game
