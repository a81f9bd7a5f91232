#pragma once
#include <map>
#include <set>

#include "features/campaign/model/FirstKillRewardInfo.h"
#include "features/campaign/widgets/DraggingStrip.h"
#include "features/shared/events/HubPage.h"

namespace game {

/// A stage on the board of first clears.
class ItemFirstKill final : public Row {
 public:
  /// `firstClearer` is null while nobody has cleared the stage.
  void SetItemData(const FirstKillRewardInfo& info, bool isUse, const std::string* firstClearer);

  Part<Object> btn{this, "BtnGet"}, btnGo{this, "BtnGo"};

 private:
  static constexpr ItemGridOptions kLine{.scale = 0.8f, .style = ItemGridOptions::IconAddNumber};

  Part<Label> level{this, "LV"}, name{this, "Name"}, playerName{this, "Player/Name"};
  Part<Object> player{this, "Player"}, noplayer{this, "Noplayer"}, used{this, "Used"};
  Part<Sprite> head{this, "Tx"}, headGround{this, "TxBg"}, ground{this, "Bg"};
  DraggingStrip firstItems{this, "First", kLine}, alluserItems{this, "All", kLine};
  GuideButton guideFirst{this, BtnId::SceneFirstKill_First, "BtnGet"};
};

/// Who has first cleared the great stages. Once somebody has, everybody may claim a reward.
class PanelFirstKill final : public HubPage {
 public:
  static constexpr DialogSpec spec =
      PageSpec(PanelName::PanelFirstKill, "Game/FirstKill/PanelFirstKill");

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args&) override { server.Send(Msg::ReqGetFirstStage); }
  void TakeBoard(const Resgetfirststage_Pb& reply);
  void TakeClaim(int stageId, const Resdodecompose_Pb& reply);
  void ShowRows();
  void InitItemData(ItemFirstKill& row, const FirstKillRewardInfo& info);
  void GoToCampaign(int stageId);

  std::map<int, std::string> crossList;  // the first clearer of each stage that has one
  std::set<int> useArr;                  // the stages claimed
  bool hasRows = false;
  List<ItemFirstKill> wrap{this, "Move/PanelMove/Items"};
};

}  // namespace game
