#pragma once
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/model/WheelSpin.h"
#include "features/rewards/widgets/RewardPage.h"

namespace game {

/// A wheel that is spun for gold and wins gold. The purse shows a win only once it has stopped.
class PanelTurntable final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelTurntable, "Game/Reward/PanelTurntable");

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  void OnUpdate() override;
  void OnDestroyFront() override;
  std::optional<ActivityLuckyInfo> NextSpin() const;
  void ShowNextSpin();
  void ShowSectors(const ActivityLuckyInfo& row);
  void UpdateHint();
  void Spin();
  void StartRolling(const Resluckydraw_Pb& reply);
  void ShowWin();

  ActivityView activity{ActivityId::Turntable};
  int maxTimes = 0, useTimes = 0;
  bool hasState = false;          // the next spin and its price are known
  std::optional<WheelSpin> spin;  // from the server's answer until the win is shown
  double unspentTime = 0;         // seconds that the wheel has yet to turn for
  int randomAngle = 0;
  int needAddGold = 0;            // the win that is held back
  std::optional<int> targetGold;  // the last total that the server told

  Part<Label> needVip{this, "PanelContent/Lv"};
  Part<Label> maxGet{this, "PanelContent/MaxGet"};
  Part<Label> curCost{this, "PanelContent/CurCost"};
  Part<Label> times{this, "PanelContent/Times"};
  Part<Object> wheel{this, "PanelContent/Turntable"};
  Parts<Label> sectors{this, "PanelContent/Turntable/Num{0}", 1, WheelSpin::kSectors};
  Part<Object> winning{this, "PanelContent/Scence_Winning"};
};

}  // namespace game
