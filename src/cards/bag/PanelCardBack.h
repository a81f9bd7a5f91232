#pragma once
#include "cards/model/choosing/CardBagRules.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemReward.h"

namespace game {

/// Asks before a general is reset, and shows what that costs and gives back. Arguments: his record,
/// name and level, his `UpgradedPiece`s, and his skills as "skill:level|...".
class PanelCardBack final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCardBack,
                                   .skin = "Game/CardLibrary/PanelCardBack",
                                   .maskStyle = BlackAlpha};

  /// Called with the listed items when the dialog closes, confirmed or not.
  std::function<void(const Items&)> clickBack;

  void Close() override;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowTip(const std::string& price);

  int cardRecordId = 0;
  std::string generalName;
  Items itemDatas;

  Part<Label> lblTip{this, "PanelContent/InfoSprite/labelTips0"};
  Copies<ItemReward> grid{this, "PanelMove/grid"};
};

}  // namespace game
