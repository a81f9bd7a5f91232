#pragma once
#include "features/rewards/widgets/Claiming.h"
#include "features/rewards/widgets/EndlessScroll.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// The reward for the player's first top-up.
class SceneFirstCharge final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneFirstCharge,
                                  .skin = "Game/Reward/SceneFirstCharge",
                                  .music = "scene_02home_music"};

 private:
  enum Status { NotPaid, Paid, Claimed };

  void OnInitDone() override;
  void OnShowDone() override;
  void ShowButton();
  void Claim();

  UserModel& user = GetModel<UserModel>();
  const Items list = ParseItems(DBConfig::GetString("first_buy_gold_reward"));

  Part<Object> btnGet{this, "PanelContent/BtnGet"};
  Part<Label> btnLabel{this, "PanelContent/BtnGet/Label"};
  ItemStrip rewards{this, "PanelContent/GroupItem", {.perLine = 0, .pivot = Pivot::Center}};
  EndlessScroll endLess{this, "PanelContent/ScrollView/endLess"};
};

}  // namespace game
