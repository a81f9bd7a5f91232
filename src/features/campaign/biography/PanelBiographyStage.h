#pragma once
#include "features/campaign/CampaignDialog.h"
#include "features/campaign/stage/StageDialog.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// A stage of a biography, with its few attempts a day. Arguments: its row, the scene's `Play`.
class PanelBiographyStage final : public StageDialog {
 public:
  static constexpr DialogSpec spec =
      CampaignDialog(PanelName::PanelBiographyStage, "Game/Biography/PanelBiographyStage");
  PanelBiographyStage() : StageDialog(Msg::Reqcommonraid_Pb) {}

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  std::optional<StageRecord> Record() const override;
  void OnSwept(int) override { ReqStageInfo(); }
  void ReqStageInfo();
  void UpdateBtns(const Resstageinfo_Pb& reply);
  void ClickFight();

  const StageInfo* mStageInfo = nullptr;
  Play play;
  std::optional<int> canWarNum;  // attempts left; empty until the server has told it
  int haveWarNum = 0, mStarNums = 0;

  Part<Label> title{this, "TitleLabel"}, description{this, "Describe/descText"};
  Part<Label> cost{this, "Expend/NumLabel"};
  Part<Sprite> btnFight{this, "BtnFight"};
  Part<Label> fightLabel{this, "BtnFight/Label"}, tenLabel{this, "Raids/BtnRaidsTen/Label"};
  Part<Object> btnOne{this, "Raids/BtnRaidsOne"}, btnTen{this, "Raids/BtnRaidsTen"};
  Part<Object> timesFull{this, "Raids/TimesFull"}, full{this, "Full"};
  ItemStrip rewards{this, "Rewards", {.scale = 0.8f, .perLine = 0, .showNum = false}};
  GuideButton guideFight{this, BtnId::PanelBiographyStage_Fight, "BtnFight"};
};

}  // namespace game
