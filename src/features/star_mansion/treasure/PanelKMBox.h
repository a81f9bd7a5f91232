#pragma once
#include "ui/Toolkit.h"
#include "ui/items/ItemReward.h"

namespace game {

/// A chest of the treasure hunt. It gives one of its rewards for nothing, and more for gold.
/// Argument 0: the stage's id.
class PanelKMBox final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelKMBox,
                                   .skin = "Game/KingRiches/PanelKMBox",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnDestroyFront() override;
  bool AcceptsClick() override { return !isRolling; }

  void ShowChest(const Restreasureupboxstage_Pb& reply);
  void OpenChest();
  void Opened(const Restreasuregetbox_Pb& reply);
  Routine Roll(int ranIndex);
  void StopAt(int slot);
  void GoToNextStage();

  void SetRolling(bool value);
  void MoveFrameTo(int slot);
  void LayOutButtons();
  void ShowSkip();

  int stageId = 0;
  Items rewards;
  int next_price = 0;   // gold
  bool is_get = false;  // the free opening has been taken
  bool isRolling = false;

  Copies<ItemReward> slots{this, "PanelContent/boxTran"};
  Part<Object> frame{this, "PanelContent/SelectBox"};
  Part<Object> buttons{this, "Foot"};
  Part<Object> btnOpen{this, "Foot/BtnTrue"};
  Part<Label> openLabel{this, "Foot/BtnTrue/Label"};
  Part<Object> btnNext{this, "Foot/BtnNext"};
  Part<Label> price{this, "PanelContent/label"};
  Part<Object> skip{this, "PanelContent/skip"};
  Part<Object> skipMark{this, "PanelContent/skip/Foreground"};
};

}  // namespace game
