#pragma once
#include "cards/widgets/CardItem.h"
#include "engine/widgets/ProgressBar.h"
#include "features/campaign_map/model/BattleModel.h"
#include "ui/Toolkit.h"

// The small dialogs of the campaign map's points. In the auto mode each confirms itself; a
// confirmation by hand stops that mode.
namespace game {

constexpr DialogSpec PointDialogSpec(PanelName name, const char* skin, bool closesOnMask) {
  return {.panelSign = name,
          .skin = skin,
          .maskStyle = PanelMaskStyle::BlackAlpha,
          .isCloseWhenClick = closesOnMask};
}

/// A general of a run, with his life and spirit.
struct MemberCell : Row {
  /// Hides the cell if the card is no longer owned.
  void Show(const BattleMemberData& member, bool isChosen);

  Part<Object> card{this, "item_model"}, dead{this, "dead"};
  Part<ProgressBar> life{this, "process_red"}, spirit{this, "process_blue", Optional};
};

/// A message. Arguments: its text, and optionally whether the picture above it shows.
class PanelBattlePointDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec = PointDialogSpec(
      PanelName::PanelBattlePointDialog, "Game/Battle/BattleMain/PanelBattlePointDialog", false);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> lblText{this, "labelWord/lbl"};
  Part<Object> showTitleSprite{this, "Bg/Sprite"};
};

/// The general who joins the run. Argument 0: his `const NpcInfo*`.
class PanelBattlePointHelp final : public PanelBase {
 public:
  static constexpr DialogSpec spec = PointDialogSpec(
      PanelName::PanelBattlePointHelp, "Game/Battle/BattleMain/PanelBattlePointHelp", true);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Object> TranModel{this, "TranModel"}, cardItem{this, "item_model"};
  Part<Label> lblName{this, "Name"}, lblScore{this, "Score"}, tips{this, "tip"};
};

/// The exit. However it is closed, the run is left.
class PanelBattlePointQuit final : public PanelBase {
 public:
  static constexpr DialogSpec spec = PointDialogSpec(
      PanelName::PanelBattlePointQuit, "Game/Battle/BattleMain/PanelBattlePointQuit", true);
  std::function<void()> quitBack;

  void Close() override;

 private:
  void OnInitDone() override;
};

}  // namespace game
