/*
 * Declares a card-drawing dialog that hands the drawn point kind out through `randomPointBack`, so
 * that the walk scene can then act as if it had entered a point of that kind.
 */
#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/campaign_map/points/PointDialogs.h"

namespace game {

/// Three cards face down. The server says what the chosen one shows.
class PanelBattlePointRandom final : public PanelBase {
 public:
  static constexpr DialogSpec spec = PointDialogSpec(
      PanelName::PanelBattlePointRandom, "Game/Battle/BattleMain/PanelBattlePointRandom", false);
  // The walk scene assigns this right after `Open` and wraps it in `WhileAlive`, so a late draw
  // does not call into a scene that is gone.
  std::function<void(PointKind)> randomPointBack;

 private:
  void OnInitDone() override;
  void OnShowDone() override;
  bool AcceptsClick() override;
  void Choose(int card);
  void Reveal(const PointData& outcome);
  void OpenDataShow();
  void Finish();

  std::optional<BattleeventInfo> battleEvent;
  std::optional<PointKind> pointType;  // once it has been drawn
  int chosen = 0;

  Part<Object> before{this, "Before"}, cardback{this, "BackCard"}, btnTrue{this, "BtnTrue"},
      tempTran{this, "TempTran"}, effectWhite{this, "BackCard/effectWhite"};
  Parts<Object> cards{this, "Before/Btn{0}", 1, 3};
  Part<PictureWidget> picture{this, "BackCard/img"};
  Part<Label> title{this, "BackCard/Title"}, desc{this, "BackCard/Desc"};
};

}  // namespace game
