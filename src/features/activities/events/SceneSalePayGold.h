#pragma once
#include "features/shared/events/ActivityView.h"
#include "features/shared/events/ClaimButton.h"

namespace game {

/// Rewards for buying gold during the event: by the amount, and by the days on which one has paid.
class SceneSalePayGold final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneSalePayGold,
                                  .skin = "Game/Activity/SceneSalePayGold",
                                  .music = "scene_02home_music"};

 private:
  struct Tier {
    int money = 0;
    int needDay = 0;  // 0 for a tier that goes by the amount
    Items itemlist;
    int reached = 0;  // the amount paid, or the days
    bool isOk = false;

    /// A tier that is reached and cannot be claimed has been claimed.
    ClaimState State() const {
      return ClaimStateOf(isOk, !isOk && reached >= (needDay > 0 ? needDay : money));
    }
  };
  struct DayRow : ClaimRow {
    Part<Label> days{this, "needlable"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override { server.Send(Msg::reqgetdaypay); }
  void TakeState(const Resgetdaypay_Pb& state);
  void ShowTiers();
  void TakeClaim(const Rescommon_Pb& reply, Tier& tier);

  ActivityView activity{ActivityId::SalePayGold};
  std::vector<Tier> list1, list2;  // by the amount, by the days; made once

  Part<Label> time{this, "Page/Banner/Time/Label"};
  Part<Label> nowMoney{this, "Page/Banner/nowMoney"};
  List<ClaimRow> amounts{this, "Page/List/Items"};
  List<DayRow> days{this, "Page/ScrollView2/Items"};
};

}  // namespace game
