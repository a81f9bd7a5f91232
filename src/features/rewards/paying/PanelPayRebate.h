#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/rewards/model/EventValues.h"
#include "features/rewards/widgets/RewardPage.h"
#include "net/messages/Shops.pb.h"

namespace game {

/// Gold that is counted earns chances of a rebate, whose rate grows with each one that is used.
class PanelPayRebate final : public RewardPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelPayRebate, "Game/Reward/PanelPayRebate");

 private:
  void OnInitDone() override;
  void AskForState();
  void StartClock();
  void ShowView();
  void Collect();

  ActivityView activity{ActivityId::PayRebate};
  RebateTerms terms{activity.Value()};
  int nowMoney = 0;    // gold counted
  int overNum = 0;     // chances used
  int canGetGold = 0;  // to be collected
  Countdown overtime{this};

  Part<Object> btnPay{this, "PanelContent/BtnPay"};
  Part<Object> btnGet{this, "PanelContent/BtnGet"};
  Part<Object> panel1{this, "PanelContent/panel1"};
  Part<Object> panel2{this, "PanelContent/panel2"};
  Part<Label> chances{this, "PanelContent/panel2/add1"};
  Part<Label> nextRate{this, "PanelContent/panel2/add2"};
  Part<Label> laterRate{this, "PanelContent/panel2/add3"};
  Part<Label> usesLeft{this, "PanelContent/panel2/add4"};
  Part<Label> moneyNum{this, "PanelContent/moneyNum"};
  Part<ProgressBar> uiprob{this, "PanelContent/processbar"};
  Part<Label> expTxt{this, "PanelContent/processbar/Label"};
};

}  // namespace game
