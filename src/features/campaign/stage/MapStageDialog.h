#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/campaign/stage/StageDialog.h"
#include "features/campaign/widgets/DraggingStrip.h"

namespace game {

/// The dialog of a stage that lies on a chapter's map: story, foes, spoils, and the way into
/// battle. Arguments: the player's `StageRecord`, shared, and the scene's `Play`.
class MapStageDialog : public StageDialog {
 public:
  static constexpr DialogSpec SpecOf(PanelName name, const char* skin, bool isCache = true) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = BlackAlpha,
            .isCache = isCache,
            .endsWithScene = true};
  }

 protected:
  /// One that a link opens neither minds the player's level nor counts the first clear's items.
  MapStageDialog(SweepRequest sweepRequest, bool isByLink = false);

  virtual std::optional<StageOutline> FindStage(int id) const = 0;
  virtual bool IsFirstClear() const = 0;
  virtual bool IsDoubled(const ItemData&) const { return false; }  // one of the drops
  virtual PlayerData DescribeBattle() const = 0;
  virtual void StartFight();

  void OnInitSkinDone() override;
  void OnSetArgs(const Args& args) override;
  /// Closes the dialog if there is no such stage.
  void SetValue(int stageId);
  void UpdateFightTimes();

  std::shared_ptr<StageRecord> stage;  // null until it is known

 private:
  void OnShowDone() override;
  std::optional<StageRecord> Record() const override {
    return stage ? std::optional(*stage) : std::nullopt;
  }
  void OnSwept(int count) override;
  void UpdateReward();
  void ClickFight();
  int lvDistance() const;

  const bool isByLink;
  Play play;

  Part<Label> labelTitle{this, "Describe/Title"}, labelDescribe{this, "Describe/descText"};
  Part<Label> labelExpendAction{this, "Expend/Label"}, labelFightTime{this, "CurrentProp/fnum"};
  Part<ScrollView> rewardScrollView{this, "Move/PanelMove"};
  Part<Object> firstPanel{this, "Move/PanelMove/First"}, normalPanel{this, "Move/PanelMove/Drops"};
  Part<Object> doubledPanel{this, "Move/PanelMove/Doubled"};
  DraggingStrip firstItems, doubledItems, items;
  Part<Object> btnFight{this, "BtnFight"}, btnBack{this, "BtnBack"};
  GuideButton guideFight{this, BtnId::PanelStage_Fight}, guideBack{this, BtnId::PanelStage_Back};
};

}  // namespace game
