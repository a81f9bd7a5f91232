#pragma once
#include "features/state_war/points/WarCountDialog.h"

namespace game {

/// Buys action points or move points for gold. Arguments: the `WarPoints`, the purchases made
/// today, the most that there may be, and the points of one.
class PanelStateWarBatchBuy final : public WarCountDialog {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarBatchBuy, "Game/StateWars/PanelStateWarBatchBuy");

 private:
  void OnSetArgs(const Args& args) override;

  Part<Sprite> icon{this, "Item/icon"};
  Part<Label> batchLabel{this, "Item/points"};
};

}  // namespace game
