#pragma once
#include "features/shared/shops/RaffleBoard.h"

namespace game {

/// The raffle of the treasure hunt: emblems turn the cards, and one of their prizes is his.
class PanelKMPanning final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelKMPanning,
                                   .skin = "Game/KingRiches/PanelKMPanning",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnHideFront() override { CountOffEmblems(); }
  void Draw(RaffleBoard::Draw kind);
  void Take(int card);
  void CountOffEmblems();

  RaffleBoard board{this, "PanelContent"};
  // Paid for the cards that lie open, and still in the shown count until the server tells a new
  // one.
  int currentUserCoin = 0;
};

}  // namespace game
