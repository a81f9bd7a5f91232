#pragma once
#include "features/state_war/WarWidgets.h"

namespace game {

/// The war's reports: the cities that have changed hands, and the player's own attacks.
class PanelStateWarsBatLog final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarsBatLog, "Game/StateWars/PanelStateWarsBatLog");

 private:
  void OnInitDone() override;
  void OnShowDone() override { Choose(WarTabs::Own); }
  void Choose(WarTabs::Tab tab);
  void TakeLog(WarTabs::Tab tab, const PBCountry::Resgetcountrylog_Pb& log);

  WarTabs::Tab chosen = WarTabs::Own;
  WarTabs tabs{this};
  WarLogList list{this};
  GuideButton guideAll{this, BtnId::PanelStateWars_BatLog_BtnAll, "BtnAll"};
  GuideButton guideOwn{this, BtnId::PanelStateWars_BatLog_BtnOwn, "BtnOwn"};
};

}  // namespace game
